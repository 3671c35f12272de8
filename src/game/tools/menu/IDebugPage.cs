namespace Game.Tools;

/// <summary>A page of the menu for testers. One that is registered with the others gets its button on the start page.</summary>
public interface IDebugPage
{
    string Title { get; }

    /// <summary>Puts the page's lines into the menu.</summary>
    void Build(DebugPageView view);

    void OnClose()
    {
    }
}
