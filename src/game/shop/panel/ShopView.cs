/*
 * Shows the shop's cards and rebuilds the whole list on each Show: claimable offers first, then
 * the model's sections in their order. Cards are borrowed from a pool and Clean returns them,
 * while headers are destroyed. The spinner and the failure notice are switched separately through
 * ShowWhyEmpty.
 */
namespace Game.Shop;

/// <summary>The list of the shop: a section below the other, each with its cards.</summary>
public sealed partial class ShopView : Component
{
    readonly List<Component> cards = [];
    readonly List<SceneObject> headers = [];
    /// <summary>
    /// The section asked for while there were no cards; Show jumps to it once the list is built.
    /// </summary>
    StoreItemType? wish;

    public event Action? TryAgainClicked;

    /// <summary>The player keeps his place in the list.</summary>
    public void Show(IReadOnlyList<ClaimableOffer> campaigns, ShopModel model, int playerLevel)
    {
        // Read before Clean, which moves the list to its top, and put back once EndList has set
        // the height.
        var place = scroll.Content.AnchoredPosition;
        Clean();
        if (campaigns.Count > 0)
        {
            PlaceHeader(StoreItemType.ClaimableOffer);
            foreach (var offer in campaigns)
                Place(PoolManager.InstantiatePooledObject(ClaimableOfferCard.Template, scroll.Content)).Bind(offer);
            EndRow();
        }

        foreach (var section in model.Sections)
        {
            if (!section.IsUnlocked(playerLevel))
            {
                // Other locked sections are left out entirely.
                if (section.SectionType == StoreItemType.Booster)
                    PlaceLockedBoosters();
            }
            else if (section.Bundles.Count > 0)
            {
                PlaceHeader(section.SectionType);
                foreach (var pack in section.Bundles)
                    Place(PoolManager.InstantiatePooledObject(OfferView.TemplateFor(section.SectionType), scroll.Content)).SetUp(section.SectionType, pack);
                EndRow();
            }
        }

        EndList();
        scroll.Content.AnchoredPosition = place;
        // EndList has made new tabs, so the one for the restored place must be lit again.
        tabs.Follow();
        if (wish is { } kind)
            JumpTo(kind);
    }

    /// <summary>A wish that comes before there is anything to see is remembered.</summary>
    public void JumpTo(StoreItemType kind)
    {
        // A list with only the locked box counts as empty here, so the wish stays for the next
        // Show as well.
        wish = cards.Count == 0 ? kind : null;
        tabs.JumpTo(kind);
    }

    public void Clean()
    {
        foreach (var card in cards)
            PoolManager.Return(card);
        foreach (var header in headers)
            header.Destroy();
        cards.Clear();
        headers.Clear();
        BeginList();
    }

    public void ShowWhyEmpty(bool isLoading, bool hasFailed) => (spinner.IsActive, failure.IsActive) = (isLoading, hasFailed);
}
