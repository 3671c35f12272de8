# What a fresh machine lacks; read by ./play, ./test and ./gallery. Steps already done take no time.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
# The threads of live video come and go with each match. Linux gives many of them a heap of their own, which would stay.
export MALLOC_ARENA_MAX=2

if ! command -v dotnet >/dev/null; then
    echo "This needs the .NET 10 SDK, which is not on this machine: install it and try again." >&2
    exit 1
fi

# install COMMAND-OR-FILE PACKAGE... : Debian packages, where the first argument shows that they are missing.
install() {
    local sign=$1
    shift
    if command -v "$sign" >/dev/null || compgen -G "$sign" >/dev/null || ! command -v apt-get >/dev/null; then return; fi
    local root=""
    [ "$(id -u)" = 0 ] || root="sudo"
    echo "Installing $* ..."
    { $root apt-get update -qq && $root apt-get install -y -qq --no-install-recommends "$@"; } >/dev/null 2>&1 ||
        echo "Could not install $*; going on without." >&2
}

# Live video.
install '/usr/lib/*/gstreamer-1.0/libgstnice.so' gstreamer1.0-plugins-bad gstreamer1.0-nice
install '/usr/lib/*/libgstrtspserver-1.0.so.0' libgstrtspserver-1.0-0

# Web pages.
command -v google-chrome >/dev/null || install chromium chromium chromium-sandbox
