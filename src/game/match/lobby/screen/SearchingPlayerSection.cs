/*
 * Shows one player in a lobby seat, either openly or as a numbered stranger. SetupAnonymous keeps
 * the model and hides what it says; Reveal later passes that same model to Setup with a flash.
 * Clear forgets the model, after which Reveal does nothing until the seat is filled again.
 */
namespace Game.Match;

/// <summary>A player's seat in the lobby. An opponent is nobody in particular until he is revealed.</summary>
public sealed partial class SearchingPlayerSection : Component
{
    IPlayerModel? cachedModel;

    // 0 is the local player's.
    int number;

    /// <summary>
    /// True from SetupAnonymous until Setup or Clear. The lobby view chooses by it which seats to
    /// reveal.
    /// </summary>
    public bool IsAnonymous { get; private set; }

    public void Setup(IPlayerModel player)
    {
        cachedModel = player;
        IsAnonymous = false;
        if (player.Profile is { } profile)
            cosmeticAvatar.Setup(profile);
        playerNickname.Text = player.ShownName(number == 0, number);
        playerLevel.Text = LocalizationService.Get(LocKeys.Match.LevelFormat, player.Level);
        // The rate is a fraction: 0.456 shows as 46, and an exact half goes to the even number, so
        // 0.125 shows as 12. Without a profile or a finished game there is no rate to show.
        winRate.Text = player.Profile is { Games: > 0 } veteran
            ? LocalizationService.Get(LocKeys.Match.WinsPercentFormat, (int)MathF.Round((float)veteran.Rate * 100))
            : LocalizationService.Get(LocKeys.Match.FirstPlay);
        RebuildLayout();
    }

    public void SetupAnonymous(IPlayerModel player)
    {
        cachedModel = player;
        IsAnonymous = true;
        // Cancelled before the hidden face goes on, so that the former player's avatar does not
        // have the last word.
        cosmeticAvatar.Cancel();
        ShowHiddenFace();
        playerNickname.Text = LocalizationService.Get(LocKeys.Match.OpponentN, number);
        playerLevel.Text = LocalizationService.Get(LocKeys.Match.LevelUnknown);
        winRate.Text = LocalizationService.Get(LocKeys.Match.WinsUnknown);
        RebuildLayout();
        // Loaded now and shown later, the pictures are there when the seat turns.
        player.Profile?.UpdateAvatarCachedSprite().Forget();
        player.Profile?.UpdateBorderCachedSprite().Forget();
    }

    public void Tremble(float seconds) => face.Transform.ShakeTurn(seconds, 9, vibrato: 14, randomness: 0);

    /// <summary>
    /// Setup clears IsAnonymous, so a second call falls out at the first check and the flash is not
    /// repeated. The texts and the face change first, under the light at its brightest.
    /// </summary>
    public void Reveal()
    {
        if (cachedModel is not { } player || !IsAnonymous)
            return;
        Setup(player);
        light.Color = Palette.White.WithAlpha(0.85f);
        light.FadeTo(0, 0.4f);
        face.Transform.LocalScale = new(0.6f);
        face.Transform.ScaleTo(1, 0.4f, new() { Ease = Ease.OutBack });
    }

    /// <summary>
    /// Runs when the seat has slid out of view, so it ends in the same hidden face that
    /// SetupAnonymous starts with.
    /// </summary>
    public void Clear()
    {
        cachedModel = null;
        IsAnonymous = false;
        cosmeticAvatar.Cancel();
        ShowHiddenFace();
        playerNickname.Text = playerLevel.Text = winRate.Text = "";
    }
}
