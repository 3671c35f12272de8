/*
 * Builds the row of a past match and switches it between its two looks, for a match played to the
 * end and for one that the player left. Create makes the parts once for the pool's template. Setup
 * then calls ShowEnd first, fills in the rewards, and calls MakeRoomForTitle last.
 */
namespace Game.Profile;

public sealed partial class MatchHistoryItem
{
    static readonly Color dull = Color.Hex(0xCDBFFF);

    Image surface = null!, positionIcon = null!, currencyIcon = null!;
    Label titleText = null!, descriptionText = null!, playerCountText = null!;
    SceneObject playerLeftLabel = null!;
    RectTransform right = null!;

    public static AHistoryItem Create()
    {
        var row = Build.ListRow(new SceneObject("Maker"), "place-1", "", "");
        // The row leaves its temporary parent, because the pool is given the HistoryRows transform
        // to put it under.
        row.Transform.SetParent(null, keepPlace: false);
        row.Caption.Object.IsActive = false;
        return row.Object.Add<MatchHistoryItem>(item =>
        {
            (item.surface, item.positionIcon, item.titleText, item.right) = (row.Object.Get<Image>()!, row.Picture, row.Title, row.Right.Transform);
            // These details replace the row's own caption, which is switched off above.
            var details = Build.Row(row.Object, 10, Alignment.MiddleLeft).At(160, 92, 400, 40).Object;
            item.currencyIcon = Build.Picture(details, "cash", 38);
            item.descriptionText = Detail();
            Build.Group(details, "Gap").SizeDelta = new(2, 0);
            Build.Picture(details, "i-players", 34);
            item.playerCountText = Detail();
            var left = Build.Badge(item.right.Object, "", height: 62).Says(LocKeys.Match.LeftGame);
            left.Text.Style = left.Text.Style.In(dull);
            left.Object.Get<Image>()!.Sprite = Boxes.Flat(Palette.Ink.WithAlpha(0.8f));
            item.playerLeftLabel = left.Object;

            Label Detail() => Build.Text(details, "", TextStyles.Small.In(Palette.Lilac));
        });
    }

    /// <summary>
    /// Each part is set for both cases, since a row that is used again may still wear the other
    /// look. Someone who left sees the badge in place of the currency icon.
    /// </summary>
    void ShowEnd(bool hasLeft, bool isCash)
    {
        surface.Sprite = hasLeft ? Boxes.DullRow() : Boxes.ListRow();
        titleText.Style = hasLeft ? TextStyles.RowTitle.In(dull) : TextStyles.RowTitle;
        currencyIcon.Object.IsActive = !hasLeft;
        currencyIcon.Sprite = Build.Art(isCash ? "cash" : "gem");
        playerLeftLabel.IsActive = hasLeft;
    }

    // A long name ends where the rewards begin.
    void MakeRoomForTitle() => titleText.Transform.OffsetMax = titleText.Transform.OffsetMax with { X = -Layout.PreferredSize(right).X - 46 };
}
