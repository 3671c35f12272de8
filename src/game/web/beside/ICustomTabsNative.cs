namespace Game.Web;

/// <summary>The phone's browser tab, which lies over the app.</summary>
public interface ICustomTabsNative
{
    /// <summary>What became of the tab, with a text about it. Raised on the main loop; see <see cref="CustomTabsSession"/> for the kinds.</summary>
    event Action<int, string>? NativeEvent;

    void Open(string url, int toolbarColor);

    void Close();
}
