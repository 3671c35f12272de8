/*
 * Shows one opponent's name, face, record and whether he is out of grabs. SetupAvatar fills the
 * card and remembers whose it is; Refresh, called when the lobby changes, fills it again if that
 * player is among the players. The card does not hide itself: a tap calls OnBack, and the owner
 * puts the controls back.
 */
namespace Game.Machines;

/// <summary>An opponent's record, for a look between two grabs. A tap anywhere on it goes back.</summary>
public sealed class MachineEnemyView : Component
{
    CosmeticAvatarViewUnifier cosmeticAvatar = null!;
    Label userName = null!, games = null!, wins = null!, rate = null!;
    SceneObject outOfMoves = null!;
    /// <summary>
    /// Whose card was filled last. It decides both whether the face must be set up again and whom
    /// Refresh looks for.
    /// </summary>
    string? cachedPlayer;

    public Action? OnBack { get; set; }

    public static MachineEnemyView Create(SceneObject parent)
    {
        var view = Build.Group(parent, "Opponent").Object.Add<MachineEnemyView>().Sized(1008, 500);
        var place = view.Object;
        place.Add<Image>().Sprite = Boxes.Flat(Palette.Ink.WithAlpha(0.8f), 60);
        place.Add<Button>().Clicked += () => view.OnBack?.Invoke();
        place.Add<ButtonSound>();
        Build.IconButton(place, "i-back", Tone.Grape).At(28, 28).Clicked += () => view.OnBack?.Invoke();
        view.cosmeticAvatar = new CosmeticAvatarViewUnifier(Build.Face(place, "avatar-default", 220, false).At(160, 40));
        view.userName = Build.Text(place, "", TextStyles.Heading, TextAlign.Left).At(420, 70, 560, 70);
        view.outOfMoves = Build.Chip(place, "claw", "0").At(420, 168).Object;
        // Three wells of 300 with gaps of 18 between them: 36, 354 and 672, the last ending at
        // 972, which leaves 36 of the width of 1008.
        view.games = AddFact(36, LocKeys.Machine.Games);
        view.wins = AddFact(354, LocKeys.Machine.Wins);
        view.rate = AddFact(672, LocKeys.Machine.Rate);
        return view;

        // Makes one well with its caption above and returns the empty label below, which
        // SetupAvatar fills.
        Label AddFact(float left, string caption)
        {
            var well = Build.Box(place, Boxes.Flat(Palette.Violet.WithAlpha(0.5f), 36), caption).At(left, 310, 300, 154);
            Build.Text(well.Object, "", TextStyles.Label.In(Palette.Lilac)).Says(caption).Fill(16, 18, 16, 94);
            return Build.Text(well.Object, "", TextStyles.Black(60)).Fill(16, 66, 16, 18);
        }
    }

    public void SetupAvatar(LobbyPlayer player)
    {
        if (player.PlayerModel.Profile is not { } profile)
            return;
        // The face is set up just when the player changes, while the texts below follow each
        // refresh. So the id may be stored only after this check.
        if (cachedPlayer != player.PlayerModel.PlayerId)
            cosmeticAvatar.Setup(profile);
        cachedPlayer = player.PlayerModel.PlayerId;
        userName.Text = profile.Nickname ?? "";
        games.Text = $"{profile.Games}";
        wins.Text = $"{profile.Wins}";
        // Two decimals in the player's own notation: a half is 0.50 or 0,50.
        rate.Text = profile.Rate.ToString("0.00", LocalizationService.Culture);
        var isOut = player.CurrentMoves <= 0;
        outOfMoves.IsActive = isOut;
        // Beside the middle of the face: alone, or with the chip below.
        userName.At(420, isOut ? 70 : 115, 560, 70);
    }

    /// <summary>
    /// Listens to the lobby even while the card is hidden, so the numbers are kept up for the
    /// player seen last.
    /// </summary>
    public void Refresh(GameLobby lobby)
    {
        foreach (var player in lobby.Players)
            if (player.PlayerModel.PlayerId == cachedPlayer)
                SetupAvatar(player);
    }
}
