namespace Game.Items;

/// <summary>The names of items, as far as the back end has told them.</summary>
public interface IItemsModel
{
    void Populate(PlayerItemsModel page);

    string? GetName(string code);
}

public sealed class ItemsModel : IItemsModel
{
    readonly Dictionary<string, string> names = [];

    public void Populate(PlayerItemsModel page)
    {
        foreach (var item in page.AvailableItems.Where(item => !string.IsNullOrEmpty(item.Name)))
            names[item.Code] = item.Name!;
    }

    public string? GetName(string code) => names.GetValueOrDefault(code);
}
