# What a fresh machine lacks; read by ./play, ./test and ./gallery. Steps already done take no time.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
# The threads of live video come and go with each match. Linux gives many of them a heap of their own, which would stay.
export MALLOC_ARENA_MAX=2

if ! dotnet --list-sdks 2>/dev/null | grep -q '^1[0-9]\.'; then
    echo "This needs the .NET 10 SDK, which is not on this machine: install it and try again." >&2
    exit 1
fi

# need COMMAND-OR-FILE PACKAGE... : Debian packages, where the first argument shows that they are missing.
missing=()
need() {
    command -v "$1" >/dev/null || compgen -G "$1" >/dev/null || missing+=("${@:2}")
}

# Installs what is missing, once: what did not work is left to the user, who is told.
install() {
    local tried=build/packages-tried package wanted=() known=() left=() root=()
    for package in "${missing[@]}"; do
        grep -qsx "$package" $tried || wanted+=("$package")
    done
    missing=()
    if [ ${#wanted[@]} = 0 ] || ! command -v apt-get >/dev/null; then return; fi
    [ "$(id -u)" = 0 ] || root=(sudo)
    echo "Installing ${wanted[*]} ..."
    if "${root[@]}" apt-get update -qq &>/dev/null; then
        # One that this system does not have would keep out the others.
        for package in "${wanted[@]}"; do
            if apt-cache show "$package" &>/dev/null; then known+=("$package"); fi
        done
        "${root[@]}" apt-get install -y -qq --no-install-recommends "${known[@]}" &>/dev/null || true
    fi
    for package in "${wanted[@]}"; do
        dpkg -s "$package" &>/dev/null || left+=("$package")
    done
    mkdir -p build
    printf '%s\n' "${wanted[@]}" >>$tried
    if [ ${#left[@]} != 0 ]; then echo "To be installed by hand: ${left[*]}. Going on without." >&2; fi
}

# Live video.
need '/usr/lib/*/gstreamer-1.0/libgstnice.so' gstreamer1.0-plugins-bad gstreamer1.0-nice
need '/usr/lib/*/libgstrtspserver-1.0.so.0' libgstrtspserver-1.0-0

# Web pages, in one of the browsers that the game knows.
if ! command -v chromium chromium-browser google-chrome google-chrome-stable microsoft-edge brave-browser >/dev/null && [ ! -e /snap/bin/chromium ]; then
    missing+=(chromium chromium-l10n chromium-sandbox)
fi
install
