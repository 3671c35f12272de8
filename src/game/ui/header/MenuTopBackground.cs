namespace Game.MainMenu;

/// <summary>The band behind the home screen's header; makes room for the offers of the arena.</summary>
public sealed partial class MenuTopBackground : Component
{
    /// <summary>Without offers it ends with the header.</summary>
    public const float FoldedHeight = 226;

    const float ArenaHeight = 510;

    bool onArena, hasOffers;

    /// <summary>Holds the offers.</summary>
    public RectTransform OffersHolder { get; private set; } = null!;

    public void SetHasOffers(bool value)
    {
        hasOffers = value;
        Apply();
    }

    protected override void OnCreate() => this.Listen<OpenMenuScreen>(OnMenuScreenOpened);

    void OnMenuScreenOpened(OpenMenuScreen message)
    {
        onArena = message.PopupType == typeof(ArenaSubPanel);
        Apply();
    }

    void Apply()
    {
        var isExpanded = onArena && hasOffers;
        // Folded they would still lie over whatever another panel has there.
        offersTouches.BlocksTouches = isExpanded;
        Tween.StopAll(Transform);
        Tween.StopAll(OffersHolder);
        Transform.SizeTo(Transform.SizeDelta with { Y = isExpanded ? ArenaHeight : FoldedHeight }, 0.2f);
        OffersHolder.ScaleTo(new Vector2(1, isExpanded ? 1 : 0), isExpanded ? 0.3f : 0.1f);
    }
}
