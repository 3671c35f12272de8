/*
 * Reads the items from a file and finds them by group and code. The order of the file matters:
 * Place counts along it from 1, and the app gets that as the sort order.
 */
using Practice.Pictures;

namespace Practice.Items;

/// <summary>Everything there is to own.</summary>
public sealed class ItemCatalogue(PictureFiles pictures)
{
    public List<Item> All { get; } = Json.File<List<Item>>("items.json");

    /// <summary>Avatars and borders each have a "default".</summary>
    public Item? Find(string group, string? code) => All.FirstOrDefault(item => item.Group == group && item.Code == code);

    public int Place(Item item) => All.IndexOf(item) + 1;

    public object Cosmetics(string avatar, string border) => new { Avatar = Look("avatar", avatar), Border = Look("border", border) };

    /// <summary>
    /// An unknown code is passed on with a null path, not refused.
    /// </summary>
    object Look(string group, string code) => new { Code = code, Path = Find(group, code) is { } item ? pictures.Address(item.Picture) : null };
}
