/*
 * Lays out the player's card: face, name and level above, three figures of the record below. The
 * fields are filled inside the callback of Add, and the name and the figures stay empty until
 * UpdateValues writes them.
 */
namespace Game.Profile;

public sealed partial class ProfileEditPanel
{
    CosmeticAvatarViewUnifier cosmeticAvatar = null!;
    Label username = null!, games = null!, wins = null!, rate = null!;
    XpProgressBar experience = null!;

    public Button OpenEditPanelButton { get; private set; } = null!;

    public static ProfileEditPanel Create(SceneObject parent) => Build.Box(parent, Boxes.Panel(), "Card").Object.Add<ProfileEditPanel>(card =>
    {
        var place = card.Sized(1008, 474).Object;
        card.cosmeticAvatar = new CosmeticAvatarViewUnifier(Build.Face(place, "avatar-hidden", 232).At(36, 36));
        card.username = Build.Text(place, "", TextStyles.Black(68).Outlined(), TextAlign.Left).At(302, 56, 540, 72);
        card.OpenEditPanelButton = Build.IconButton(place, "i-pencil", Tone.Blue, 92).At(36, 44, Alignment.UpperRight);
        // 302 + 670 = 972 leaves 36 of the 1008 at the right, as much as the face has at the left.
        card.experience = XpProgressBar.Create(place, 88).At(302, 172, 670, 88);

        var record = Build.Box(place, Boxes.Well(), "Record").At(0, 28, 936, 150, Alignment.LowerCenter).Object;
        card.games = AddFact(-312, LocKeys.Profile.Games);
        card.wins = AddFact(0, LocKeys.Profile.Wins);
        card.rate = AddFact(312, LocKeys.Profile.Rate);

        // Gives back the label of the figure alone. The caption has its words from the key and is
        // not needed again.
        Label AddFact(float x, string caption)
        {
            Build.Text(record, "", TextStyles.Small.In(Palette.Lilac)).Says(caption).At(x, 24, 290, 36, Alignment.LowerCenter);
            return Build.Text(record, "", TextStyles.Black(56)).At(x, 20, 290, 56, Alignment.UpperCenter);
        }
    });
}
