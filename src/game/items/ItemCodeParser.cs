namespace Game.Items;

/// <summary>Reads item codes from outside, in whatever letter case they come.</summary>
public static class ItemCodeParser
{
    /// <summary>Fails for a code that is none of <see cref="ItemCodes.All"/>.</summary>
    public static string FromRawCode(string? rawCode) =>
        TryFromRawCode(rawCode, out var code) ? code : throw new FormatException($"\"{rawCode}\" is no item.");

    /// <summary>An unknown code counts as cash.</summary>
    public static bool TryFromRawCode(string? rawCode, out string code)
    {
        var found = ItemCodes.All.FirstOrDefault(known => known == rawCode?.ToUpperInvariant());
        code = found ?? ItemCodes.Cash;
        return found is not null;
    }
}
