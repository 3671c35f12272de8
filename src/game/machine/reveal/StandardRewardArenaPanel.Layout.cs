/*
 * Lays out three seats above one prize and holds the steps that fill them. Create builds them with
 * empty texts and default pictures. ShowPlayers fills the seats by index, so the list must have
 * the local player first. ShowPrize sets the prize and shrinks it to nothing and PopPrize grows it
 * again, so they belong in that order.
 */
using System.Numerics;
using Engine;
using FenloLib.NavigationLayer;
using Game.Content;
using Game.Matchmaking;
using Game.Profile;
using Game.Theme;

namespace Game.GameFlow;

public sealed partial class StandardRewardArenaPanel
{
    // The local player in the middle, then left, then right.
    readonly (SceneObject Place, CosmeticAvatarViewUnifier Face, Label Name)[] seats = new (SceneObject, CosmeticAvatarViewUnifier, Label)[3];
    RectTransform prize = null!;
    Label prizeText = null!;
    Image prizePicture = null!;

    public static StandardRewardArenaPanel Create()
    {
        var panel = New<StandardRewardArenaPanel>(PopupKind.Cover);
        var place = panel.PanelCanvasGroup.Object;
        Build.Backdrop(place);
        Build.Picture(place, "rays").At(0, 80, 2400, 2400, Alignment.MiddleCenter);
        Build.Box(place, Boxes.Glow(Color.Hex(0xFFF6B8)), "Glow").At(0, 80, 1300, 1300, Alignment.MiddleCenter).TakesTouches = false;
        Build.Text(place, "", TextStyles.Title).Localized(LocKeys.Match.Prize).At(0, 96, 1000, 90, Alignment.UpperCenter);
        // Seats are 280 wide and their middles 310 apart, which leaves 30 between them.
        panel.seats[0] = AddSeat(0, 222, Palette.Sun);
        panel.seats[1] = AddSeat(-310, 190, Palette.White);
        panel.seats[2] = AddSeat(310, 190, Palette.White);

        panel.prize = Build.Group(place, "Prize").Object.Add<CanvasGroup>().At(0, 90, 1080, 1100, Alignment.MiddleCenter).Transform;
        panel.prizePicture = Build.Picture(panel.prize.Object, "cash").At(0, 400, 560, 560, Alignment.UpperCenter);
        panel.prizeText = Build.Text(panel.prize.Object, "", TextStyles.Prize(340)).At(0, 60, 1000, 360, Alignment.UpperCenter);
        Build.Text(place, "", TextStyles.Heading).Localized(LocKeys.Tutorial.MatchStarts).At(0, 110, 1000, 70, Alignment.LowerCenter);
        return panel;

        (SceneObject, CosmeticAvatarViewUnifier, Label) AddSeat(float x, float size, Color color)
        {
            var seat = Build.Group(place, "Seat").Object.Add<CanvasGroup>().At(x, 248, 280, 310, Alignment.UpperCenter).Object;
            // A smaller face is lowered by half the difference, so that the middles line up: (222
            // - 190) / 2 = 16, and 16 + 95 = 111, half of 222. The colour also tells which seat is
            // the local player's.
            var face = Build.Face(seat, "avatar-default", size, color == Palette.Sun).At(0, (222 - size) / 2, Alignment.UpperCenter);
            var name = Build.Text(seat, "", TextStyles.RowTitle.Outlined().In(color)).At(0, 8, 280, 56, Alignment.LowerCenter);
            return (seat, new CosmeticAvatarViewUnifier(face), name);
        }
    }

    void ShowPlayers(IReadOnlyList<LobbyPlayer> players)
    {
        for (var i = 0; i < seats.Length; i++)
        {
            var (place, face, name) = seats[i];
            place.IsActive = i < players.Count;
            // Seats past the end of the list are hidden. A player without a profile keeps a
            // visible seat, whose face and name are left as they were.
            if (i >= players.Count || players[i].PlayerModel.Profile is not { } profile)
                continue;
            face.Setup(profile);
            name.Text = profile.Nickname ?? "";
        }
    }

    void ShowPrize(string amount, Sprite? picture)
    {
        (prizeText.Text, prizePicture.Sprite) = (amount, picture);
        // Scaling the group makes picture and amount vanish together.
        prize.LocalScale = Vector3.Zero;
    }

    /// <summary>
    /// Takes 0.8 s: a wait of 0.3, then 0.4 to grow a tenth too large and 0.1 to settle.
    /// </summary>
    Task PopPrize() => Tween.Sequence(steps => steps
        .Append(() => prize.ScaleTo(1.1f, 0.4f, new() { Ease = Ease.OutExpo, Delay = 0.3f }))
        .Append(() => prize.ScaleTo(1, 0.1f, new() { Ease = Ease.InExpo }))).End();
}
