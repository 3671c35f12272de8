/*
 * Decides which screens can have their own variant of a picture and which postfix marks it. A
 * listed name becomes the postfix; for others AssetUrlResolver goes on to the default variant.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Content;

public interface IAssetKeyPostfixMapper
{
    /// <summary>The end of the keys of those pictures that are meant for this screen.</summary>
    bool TryGetPostfix(string? businessName, [NotNullWhen(true)] out string? postfix);

    bool IsMappedPostfix(string? postfix);
}

public sealed class PopupAssetKeyPostfixMapper : IAssetKeyPostfixMapper
{
    /// <summary>
    /// Ignoring case lets one set serve both screen names such as "RoundResults" and key postfixes
    /// such as "ROUNDRESULTS". Names must not contain an underscore, because AssetModel keeps only
    /// what follows the last one in a key.
    /// </summary>
    static readonly HashSet<string> BusinessNames = new(StringComparer.OrdinalIgnoreCase)
    {
        "Shop", "ClaimableOffers", "BoostersInfo", "Inventory", "EditProfile", "OutOfBalance", "Arena", "TrophyRoad",
        "Machine", "MachineOdds", "RoundResults", "RewardArena", "HalfWheel", "Profile", "MatchHistory", "Tutorial",
        "ConfirmationPopup", "ConnectionIssue", "CustomerSupport", "DebugMenu", "EditUsername", "ExistingAccount",
        "FreezeEffect", "InfoPopup", "InkSplashEffect", "Journey", "KYCVerification", "LanguageSelection", "LevelUp",
        "Loading", "MachineSettings", "MachineStreamDebug", "MainMenu", "Maintenance", "ManageAccount", "Matchmaking",
        "Missions", "PointsInfo", "QuestionPopup", "RegisterBeforeDeposit", "Settings", "SpinRewardArena", "SplashScreen",
        "UpdateRequired", "VideoPlayerTest", "WebView", "Withdrawal",
    };

    public bool TryGetPostfix(string? businessName, [NotNullWhen(true)] out string? postfix)
    {
        // Invariant capitals do not depend on the device's language, so "Inventory" gives
        // "INVENTORY" under Turkish settings too.
        postfix = IsMappedPostfix(businessName) ? businessName!.ToUpperInvariant() : null;
        return postfix is not null;
    }

    // The postfix of a screen is its name in capitals.
    public bool IsMappedPostfix(string? postfix) => postfix is not null && BusinessNames.Contains(postfix);
}
