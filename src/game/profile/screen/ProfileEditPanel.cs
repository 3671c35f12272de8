/*
 * Copies the player's model onto the card, anew at each call. Parts that the model lacks are
 * passed over, so they keep what they showed before.
 */
namespace Game.Profile;

/// <summary>The player's card: face, name, level and record.</summary>
public sealed partial class ProfileEditPanel : Component
{
    [Inject] readonly IIconsService iconsService = null!;

    public void UpdateValues(IPlayerModel player)
    {
        if (player.Profile is not { } profile)
            return;
        // A missing nickname becomes an empty text, for a guest within the guest's wording.
        var nickname = profile.Nickname ?? "";
        username.Text = player.IsGuest ? LocalizationService.Get(LocKeys.Profile.Guest, [nickname]) : nickname;
        if (player.LevelModel is { } level)
            experience.Show(level, iconsService);
        (games.Text, wins.Text) = ($"{profile.Games}", $"{profile.Wins}");
        rate.Text = profile.Rate.ToString("0.00", LocalizationService.Culture);
        cosmeticAvatar.Setup(profile);
    }
}
