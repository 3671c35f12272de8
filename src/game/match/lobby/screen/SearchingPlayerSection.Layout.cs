/*
 * Builds a player's seat in code and holds the parts that the rest of the class writes to. Create
 * must be used to make one, since Setup, SetupAnonymous and Clear rely on the fields it fills.
 * Seat 0 is the local player's and gets gold and its own medal; the others are blue.
 */
namespace Game.Match;

public sealed partial class SearchingPlayerSection
{
    CosmeticAvatarViewUnifier cosmeticAvatar = null!;
    Face face = null!;
    Image light = null!;
    RectTransform facts = null!;
    Label playerNickname = null!, playerLevel = null!, winRate = null!;

    public static SearchingPlayerSection Create(SceneObject place, int number)
    {
        var isLocalPlayer = number == 0;
        var section = new SceneObject("Seat", place).Add<SearchingPlayerSection>().Fill();
        section.number = number;
        var seat = section.Object;
        seat.Add<Image>().Sprite = SeatLook.Taken(isLocalPlayer ? Tone.Gold : Tone.Blue);
        // Invisible until Reveal lights it up and lets it fade. It has the corner of the seat's
        // surface, so the flash keeps to its outline.
        section.light = Build.Box(seat, Boxes.Flat(Palette.White, SeatLook.Corner), "Light").Fill();
        section.light.Color = Palette.White.WithAlpha(0);

        section.face = Build.Face(seat, "avatar-hidden", 276, isLocalPlayer).At(62, 64);
        section.face.Frame.Sprite = Boxes.FaceFrame(isLocalPlayer ? Palette.White : Color.Hex(0xBFE4FF), 62);
        // Draws on the same face as ShowHiddenFace, so whoever shows the hidden face cancels this
        // first.
        section.cosmeticAvatar = new CosmeticAvatarViewUnifier(section.face);

        section.playerNickname = Build.Text(seat, "", TextStyles.Black(72).Outlined(), TextAlign.Left).At(396, 88, 566, 82);
        section.playerNickname.MinScale = 0.65f;
        section.facts = Build.Row(seat, 16, Alignment.MiddleLeft).At(396, 200, 570, 68).Transform;
        // RebuildLayout shrinks the row when its chips need more than its width: 760 wanted in 570
        // gives a scale of 0.75. With the pivot at the left edge it stays aligned under the name.
        section.facts.SetPivot(new(0, 0.5f), keepPlace: true);
        section.playerLevel = Build.Chip(section.facts.Object, isLocalPlayer ? "medal-gold" : "medal-silver", "").Text;
        section.winRate = Build.Chip(section.facts.Object, "trophy", "").Text;
        return section;
    }

    // Not every language is as short as English.
    void RebuildLayout() => facts.LocalScale = new(Math.Min(1, facts.Rect.Width / Layout.PreferredSize(facts).X));

    void ShowHiddenFace() => face.ShowPlain("avatar-hidden");
}
