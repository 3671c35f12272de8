using Practice.Shop;

namespace Practice.Offers;

/// <summary>When a campaign has something for a player.</summary>
public enum Window
{
    /// <summary>One pack after the other, a new one each day.</summary>
    Daily,

    /// <summary>Until the end of the week, and then anew.</summary>
    Weekly,

    /// <summary>During a player's first week.</summary>
    FirstWeek,

    /// <summary>For a day after the third match.</summary>
    Thanks,
}

/// <summary>Something special for a player, free or at a price. Pictures are names of drawings.</summary>
public sealed record Campaign(
    string Id, string Name, int Priority, Window Window, string ColorScheme, string Title, string Text, string ShopTitle, string ShopText,
    string Background, string Header, string Mascot, string Bubble, Pack[] Packs)
{
    /// <summary>Shown among the games, too.</summary>
    public bool IsBubble { get; init; }

    public bool PopsUp { get; init; }

    /// <summary>Only there when a tester wants many.</summary>
    public bool IsExtra { get; init; }
}
