/*
 * Lays out the shop's list by hand, with a cursor that starts at the top left and grows downwards.
 * BeginList resets it, PlaceHeader, Place and PlaceLockedBoosters add to the list, and EndList
 * fixes the height and builds the tabs. A row of cards must be closed with EndRow before the next
 * header, which is placed wherever the cursor stands.
 */
namespace Game.Shop;

public sealed partial class ShopView
{
    // The tabs lie over the list; its first line stands below them.
    const float Top = 218, Margin = 36, HeaderHeight = 102, Gap = 23;

    /// <summary>
    /// Offers and claimable offers share a title, so one right after the other gets no second
    /// header. PlaceHeader throws for a kind that is missing here.
    /// </summary>
    static readonly Dictionary<StoreItemType, string> Titles = new()
    {
        [StoreItemType.Offer] = LocKeys.Shop.Offers,
        [StoreItemType.Bundle] = LocKeys.Shop.Bundles,
        [StoreItemType.Deposit] = LocKeys.Shop.Deposit,
        [StoreItemType.Booster] = LocKeys.Shop.Boosters,
        [StoreItemType.ClaimableOffer] = LocKeys.Shop.Offers,
    };

    ScrollView scroll = null!;
    ShopSectionTabs tabs = null!;
    SceneObject spinner = null!, failure = null!;

    // Where the next card goes, and the height of the row that it would stand in.
    Vector2 cursor;
    float rowHeight;
    string? lastTitle;

    public static ShopView Create(SceneObject parent)
    {
        var view = Build.Group(parent, "Shop").Object.Add<ShopView>().Fill();
        view.scroll = Build.Scroll(Build.Group(Build.Group(view.Object, "List").Object, "Content")).Fill();
        view.spinner = Build.Spinner(view.Object, 220).At(0, 80, Alignment.MiddleCenter).Object;
        view.AddFailure();
        // It begins behind the header.
        view.tabs = ShopSectionTabs.Create(view.Object, view.scroll).At(0, -46, 1080, 222, Alignment.UpperCenter);
        // BeginList resets the tabs and the scroll content too, so both must exist by now.
        view.BeginList();
        view.ShowWhyEmpty(isLoading: true, hasFailed: false);
        return view;
    }

    void AddFailure()
    {
        failure = Build.Group(Object, "Failure").Object;
        failure.Transform.FillParent();
        Build.Empty(failure, "").Says(LocKeys.Error.ServerUnavailable);
        var again = Build.Button(failure, LocalizationService.Get(LocKeys.Network.TryAgain), Tone.Blue).At(0, 400, Alignment.MiddleCenter);
        again.Says(LocKeys.Network.TryAgain);
        again.Clicked += () => TryAgainClicked?.Invoke();
    }

    void BeginList()
    {
        (cursor, rowHeight, lastTitle) = (new(Margin, Top), 0, null);
        scroll.Content.SizeDelta = default;
        // This puts the list back to its top; Show saves the player's place beforehand.
        scroll.Content.AnchoredPosition = default;
        tabs.Begin();
    }

    /// <summary>A header that repeats the words above it takes no room.</summary>
    void PlaceHeader(StoreItemType kind)
    {
        // The tab comes before the check of the title, so a section whose header is left out is
        // still registered. Its way is measured from the first line: a section at Top has way 0.
        tabs.AddSection(kind, cursor.Y - Top);
        if (lastTitle == Titles[kind])
            return;
        lastTitle = Titles[kind];
        var title = Build.Text(scroll.Content.Object, LocalizationService.Get(lastTitle), TextStyles.Black(56).Outlined(), TextAlign.Left);
        title.At(cursor.X + 10, cursor.Y, title.Transform.Rect.Width + 10, 70);
        headers.Add(title.Object);
        if (kind == StoreItemType.Booster)
        {
            var info = Build.IconButton(scroll.Content.Object, "i-info", Tone.Blue, 74, 44).At(title.Transform.Rect.Width + 70, cursor.Y);
            info.Clicked += () => Mediator.Raise(new OpenBoostersInfo());
            headers.Add(info.Object);
        }

        cursor.Y += HeaderHeight;
    }

    /// <summary>Beside the last one when there is room, else below it.</summary>
    T Place<T>(T card)
        where T : Component
    {
        // A card may end at 1045 at most. With cards 320 wide the cursor stands at 36, 379 and
        // 722; the third ends at 1042 and fits, while a fourth would start at 1065 and goes to a
        // new row.
        var size = card.Transform.Rect.Size;
        if (cursor.X + size.X > 1080 - Margin + 1)
            EndRow();
        // Three narrow ones stand a little inside the edges.
        var inset = size.X < 500 ? 4 : 0;
        card.At(cursor.X + inset, cursor.Y);
        cursor.X += size.X + Gap;
        // The card placed last decides the height of its row, including the space below it.
        rowHeight = size.Y + (size.X < 500 ? 46 : 52);
        cards.Add(card);
        return card;
    }

    /// <summary>
    /// The box gets a tab but no header. It moves the cursor by hand: X at 1080 makes EndRow see a
    /// used row and step down by 470 + 52 = 522.
    /// </summary>
    void PlaceLockedBoosters()
    {
        tabs.AddSection(StoreItemType.Booster, cursor.Y - Top);
        var box = Build.Box(scroll.Content.Object, Boxes.Locked("extra-grab", "double-grab", "time-off"), "Locked").At(Margin, cursor.Y, 1008, 470);
        Build.Picture(box.Object, "lock").At(0, 78, 130, 150, Alignment.UpperCenter);
        Build.Text(box.Object, "", TextStyles.Black(64).Outlined()).At(0, 246, 900, 70, Alignment.UpperCenter).Says(LocKeys.Shop.BoostersUnlockTitle);
        Build.Reading(box.Object, "", TextStyles.Reading with { Size = 40 }, TextAlign.UpperCenter).At(0, 334, 780, 120, Alignment.UpperCenter).Says(LocKeys.Shop.BoostersUnlockInfo);
        headers.Add(box.Object);
        (cursor.X, rowHeight) = (1080, 470 + 52);
        EndRow();
    }

    /// <summary>
    /// A row with nothing in it adds no height, so a second call in succession changes nothing.
    /// </summary>
    void EndRow()
    {
        if (cursor.X > Margin)
            cursor = new(Margin, cursor.Y + rowHeight);
    }

    void EndList()
    {
        // The tabs work out how far the list can scroll from this height, so it must be set before
        // they are used.
        scroll.Content.SizeDelta = new(0, cursor.Y + 20);
        tabs.End();
    }
}
