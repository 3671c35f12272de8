using Practice.Players;

namespace Practice.Shop;

/// <summary>Everything for sale, section by section.</summary>
public sealed class ShopCatalogue
{
    public sealed record Section(string Type, Pack[] Packs);

    public IReadOnlyList<Section> Sections { get; } = Json.File<Section[]>("shop.json");

    public Pack? Find(string id) => Sections.SelectMany(section => section.Packs).FirstOrDefault(pack => pack.Id == id);

    /// <summary>Three packs for somebody who lacks so much; the one in the middle is enough where any is.</summary>
    public IEnumerable<Pack> Suggest(string currency, int missing)
    {
        var (section, code) = currency == "gems" ? ("gems", Wallet.Gems) : ("deposit", Wallet.Cash);
        var packs = Sections.First(one => one.Type == section).Packs.Where(pack => pack.StoreProduct is null).ToList();
        var enough = packs.FindIndex(pack => pack.Items[code] >= missing);
        var middle = enough < 0 ? packs.Count - 2 : Math.Clamp(enough, 1, packs.Count - 2);
        return packs.Skip(middle - 1).Take(3);
    }
}
