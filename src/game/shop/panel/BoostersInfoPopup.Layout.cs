/*
 * Builds the dialog and its column of booster rows in code. Create leaves the column empty; Fill
 * replaces whatever stood in it with one row per booster, and has to run before the popup opens.
 */
namespace Game.Shop;

public sealed partial class BoostersInfoPopup
{
    LayoutGroup list = null!;

    public static BoostersInfoPopup Create()
    {
        var popup = New<BoostersInfoPopup>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(popup);
        dialog.TitleKey = LocKeys.Shop.BoosterInfo;
        popup.list = Build.Column(dialog.Object, 20);
        dialog.AddClose().Clicked += popup.Close;
        return popup;
    }

    void Fill(IEnumerable<(BoosterInfoModel Booster, Sprite? Picture)> rows)
    {
        // The children are copied first, so that destroying them cannot disturb the walk over
        // them.
        foreach (var old in list.Transform.Children.ToArray())
            old.Object.Destroy();
        foreach (var (booster, picture) in rows)
        {
            var row = Build.Box(list.Object, Boxes.ListRow(), "Booster").Sized(852, 170).Object;
            // A missing picture arrives as null and is set like any other.
            Build.Picture(row, "default").At(20, 0, 124, 124, Alignment.MiddleLeft).Sprite = picture;
            Build.Text(row, booster.Name ?? "", TextStyles.RowTitle, TextAlign.Left).Fill(166, 22, 30, 100);
            Build.Reading(row, booster.Description ?? "", TextStyles.Label.In(Palette.Lilac)).Fill(166, 80, 30, 10);
        }
    }
}
