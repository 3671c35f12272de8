namespace Game.Profile;

public static class LocaleExtensions
{
    /// <summary>A language as its speakers call it, without its country.</summary>
    public static string GetDisplayName(this Locale locale)
    {
        var name = locale.Culture.NativeName.Split('(')[0].Trim();
        return locale.Culture.TextInfo.ToUpper(name[..1]) + name[1..];
    }
}
