/*
 * Builds the card with the preview, the name and the pencil button, and switches it between two
 * states. SetError drives ShowError: any text brings out the error bar, lifts the name and shrinks
 * the preview, and an empty one undoes all of it.
 */
namespace Game.Profile;

public sealed partial class EditProfileHeader
{
    const float PlateTop = 516, PlateTopWithError = 440;

    Image plate = null!;
    Label nicknameText = null!, errorText = null!;
    SceneObject errorBar = null!;

    public LookPreview Look { get; private set; } = null!;

    public Button EditNicknameButton { get; private set; } = null!;

    public static EditProfileHeader Create(SceneObject parent) => Build.Box(parent, Boxes.Panel(60), "Look").Object.Add<EditProfileHeader>(header =>
    {
        var place = header.Sized(1008, 704).Object;
        Build.Box(place, Boxes.Glow(Color.Hex(0xC9A6FF)), "Light").At(0, -30, 640, 600, Alignment.UpperCenter).Color = Palette.White.WithAlpha(0.6f);
        header.Look = LookPreview.Create(place, 440).At(0, 36, Alignment.UpperCenter);
        // Sits at 534, while the raised plate reaches down to 440 + 124 = 564. The plate is built
        // later and covers those 30, which is why icon and text keep away from the bar's upper
        // edge.
        header.errorBar = Build.Box(place, Boxes.Notice(), "Error").At(72, PlateTopWithError + 94, 720, 142).Object;
        Build.Picture(header.errorBar, "i-info").At(26, 64, 42, 42);
        header.errorText = Build.Reading(header.errorBar, "", TextStyles.Label with { Size = 32 }, TextAlign.Left).Fill(84, 40, 24, 12);
        header.errorText.HasEvenLines = true;
        header.plate = Build.Box(place, Boxes.NamePlate(isWrong: false), "Name").At(48, PlateTop, 770, 124);
        header.nicknameText = Build.Text(header.plate.Object, "", TextStyles.Black(68).Outlined()).Fill(30, 0, 30);
        header.EditNicknameButton = Build.IconButton(place, "i-pencil", Tone.Blue, 118, 68).At(48, PlateTop, Alignment.UpperRight);
    });

    // The name moves up and makes room for the reason.
    void ShowError(bool isWrong)
    {
        errorBar.IsActive = isWrong;
        plate.Sprite = Boxes.NamePlate(isWrong);
        // Plate and pencil share this value and so stay on one line.
        var top = isWrong ? PlateTopWithError : PlateTop;
        plate.At(48, top);
        EditNicknameButton.At(48, top, Alignment.UpperRight);
        // Shrinking from the middle of the top edge pulls up only the lower part, which is where
        // the raised name needs room.
        Look.Transform.SetPivot(new(0.5f, 1), keepPlace: true);
        Look.Transform.LocalScale = new(isWrong ? 0.88f : 1);
    }
}
