namespace Game.Web.Browser;

/// <summary>A page that has no window: it gives pictures and takes what the player does. Everything happens on the loop; places are pixels from its upper left corner.</summary>
public interface IWebPage : IDisposable
{
    /// <summary>A new picture, which belongs to the one who gets it. The first one comes when there is something to see.</summary>
    event Action<Texture>? Painted;

    /// <summary>The address has changed.</summary>
    event Action<string>? Moved;

    /// <summary>A text that the page has posted with postToGame(text).</summary>
    event Action<string>? Posted;

    /// <summary>The page has died and will not come back.</summary>
    event Action? Crashed;

    /// <summary>A dialog of the page's own: a text, and whether it can be answered with no. The page stands still until then.</summary>
    Func<string, bool, Task<bool>>? Asks { set; }

    bool CanGoBack { get; }

    bool CanGoForward { get; }

    /// <param name="scripts">Run in every page that loads from now on.</param>
    void Load(string url, IReadOnlyList<string> scripts);

    void Resize(Vector2 size);

    void GoBack();

    void GoForward();

    Task<string> RunAsync(string script);

    Task<string> GetSelectionAsync();

    void Press(Vector2 place);

    void Move(Vector2 place);

    void Release();

    /// <param name="turn">How far the wheel was turned; away from the player is up.</param>
    void Scroll(Vector2 place, Vector2 turn);

    void Type(string text);

    void Paste(string text);

    void Press(KeyPress press);
}
