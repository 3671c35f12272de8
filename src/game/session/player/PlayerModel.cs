/*
 * Holds what is known about one player and derives the rest on reading. The setters replace whole
 * parts; id, level and XP are read from them, with null or 0 while a part is missing.
 * SetProfileModel also resets what hangs on the profile: Ftue, the connected platforms and
 * KycState. SessionId comes from the stored access token instead and does not depend on these
 * setters.
 */
using Newtonsoft.Json;

namespace Game.Session;

public sealed class PlayerModel : IPlayerModelInternal
{
    readonly HashSet<LogInType> connectedPlatforms = [];
    string? cachedSessionId;
    string? cachedAccessToken;

    public ProfileModel? Profile { get; private set; }
    public PlayerBalanceModel? Balance { get; private set; }
    public PlayerLevelModel? LevelModel { get; private set; }
    public FtueModel Ftue { get; private set; } = new();
    public KycVerificationState KycState { get; private set; }

    public string? PlayerId => Profile?.PlayerId;
    public int Level => LevelModel?.CurrentLevel ?? 0;
    public int Exp => LevelModel?.CurrentXp ?? 0;
    public int ExpForNextLevel => LevelModel?.XpToNextLevel ?? 0;
    /// <summary>
    /// An account whose providers include neither Apple nor Google counts as a guest too.
    /// </summary>
    public bool IsGuest => !IsAppleConnected && !IsGoogleConnected;
    public bool IsAppleConnected => connectedPlatforms.Contains(LogInType.Apple);
    public bool IsGoogleConnected => connectedPlatforms.Contains(LogInType.Google);
    public IReadOnlyCollection<LogInType> ConnectedPlatforms => connectedPlatforms;

    public string? SessionId
    {
        get
        {
            if (!TokenStorage.TryGetAccessToken(out var accessToken))
                return null;
            // The token is parsed again only when it has changed. One that cannot be read is
            // remembered with a null id, so the warning is not repeated at each read.
            if (accessToken != cachedAccessToken)
                (cachedAccessToken, cachedSessionId) = (accessToken, ReadSessionId(accessToken));
            return cachedSessionId;
        }
    }

    public void AddConnectedPlatform(LogInType platform) => connectedPlatforms.Add(platform);

    public void RemoveConnectedPlatform(LogInType platform) => connectedPlatforms.Remove(platform);

    public void ClearConnectedPlatforms() => connectedPlatforms.Clear();

    /// <summary>
    /// Call SetKycState after this and not before, since the state is reset here.
    /// </summary>
    public void SetProfileModel(ProfileModel? profile)
    {
        Profile = profile;
        Ftue = profile?.Ftue ?? new FtueModel();
        // The profile's list replaces the set, so platforms added by hand are lost unless the
        // profile names them. Entries that match no LogInType are skipped.
        connectedPlatforms.Clear();
        foreach (var entry in profile?.Providers ?? [])
        {
            if (EnumParseUtil.TryParseDefined<LogInType>(entry.Provider, out var platform, ignoreCase: true))
                connectedPlatforms.Add(platform);
        }

        // The profile does not say; whoever needs to know asks the back end.
        KycState = KycVerificationState.NotVerified;
    }

    public void SetLevelModel(PlayerLevelModel? level)
    {
        if (level is null)
            Debug.LogWarning("Level Model is null");
        LevelModel = level;
    }

    public void SetBalanceModel(PlayerBalanceModel? balance)
    {
        if (balance is null)
            Debug.LogWarning("Balance Model is null");
        Balance = balance;
    }

    public void SetKycState(KycVerificationState state) => KycState = state;

    static string? ReadSessionId(string accessToken)
    {
        // Only a malformed token or payload is turned into null; other exceptions pass through.
        try
        {
            return Json.Read<RefreshedJwtData>(JwtParser.Parse(accessToken).PayloadJson)?.SessionId;
        }
        catch (Exception failure) when (failure is FormatException or JsonException)
        {
            Debug.LogWarning("The stored access token names no session: " + failure.Message);
            return null;
        }
    }
}
