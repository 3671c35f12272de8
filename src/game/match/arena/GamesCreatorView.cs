namespace Game.MainMenu.Arena;

/// <summary>The games as cards, the tabs that choose among them, and the button that lays them out in the other way.</summary>
public sealed partial class GamesCreatorView : Component
{
    readonly List<MachineDummyView> activeMachines = [];
    ArenaLayout currentLayout;
    bool areNew;

    /// <summary>The code of the currency whose games the player wants to see.</summary>
    public event Action<string>? GamesRewardCodeSelected;

    public event Action<ArenaLayout>? LayoutSelected;

    /// <summary>From the button that stands where no games do.</summary>
    public event Action? TryAgainClicked;

    /// <summary>The cards shown, in their order.</summary>
    public IReadOnlyList<MachineDummyView> ActiveMachines => activeMachines;

    public void SetGamesRewardSelected(string code) => tabs.Choose(code == ItemCodes.Cash ? 0 : 1);

    public void SetLayout(ArenaLayout layout)
    {
        currentLayout = layout;
        var isGrid = layout == ArenaLayout.Grid;
        (scroll.Horizontal, scroll.Vertical) = (!isGrid, isGrid);
        ShowOtherLayout(isGrid ? "i-cards" : "i-grid");
        Arrange();
    }

    public MachineDummyView CreateMachine()
    {
        areNew |= activeMachines.Count == 0;
        var card = PoolManager.InstantiatePooledObject(currentLayout == ArenaLayout.Grid ? MachineDummyView.Small : MachineDummyView.Large, scroll.Content);
        activeMachines.Add(card);
        return card;
    }

    public void RemoveMachine(MachineDummyView card)
    {
        if (activeMachines.Remove(card))
            PoolManager.Return(card);
    }

    /// <summary>Also goes back to the start, since other cards will stand there.</summary>
    public void CleanActiveMachines()
    {
        foreach (var card in activeMachines)
            PoolManager.Return(card);
        activeMachines.Clear();
        scrollIndicator.ResetToFirst();
    }

    public void SpinnerSetActive(bool isActive) => spinner.IsActive = isActive;

    /// <summary>Says why there are no cards; null when there is nothing to say.</summary>
    public void ShowWhyEmpty(string? reason)
    {
        noData.IsActive = reason is not null;
        whyEmpty.Text = reason ?? "";
    }

    // The one in the middle stands in front and takes the touches.
    void ShowDepth(Vector2 position)
    {
        var isGrid = currentLayout == ArenaLayout.Grid;
        // The soft edge comes down as the cards scroll up to it.
        var scrolled = isGrid ? Math.Clamp(scroll.Content.AnchoredPosition.Y, 0, SoftEdge) : 0;
        window.Enabled = scrolled > 0;
        window.MaskImage!.Transform.AnchoredPosition = new(0, -scrolled);
        if (isGrid)
            return;
        var middle = position.X * (activeMachines.Count - 1);
        foreach (var (i, card) in activeMachines.Index())
        {
            var away = MathF.Abs(i - middle);
            var scale = 1 - 0.08f * Math.Min(1, away);
            card.Transform.LocalScale = new(scale, scale, 1);
            card.TakesTouches = away < 0.5f;
        }
    }
}
