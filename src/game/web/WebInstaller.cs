using Autofac;

namespace Game.Web;

/// <summary>Web pages inside the game and beside it.</summary>
public static class WebInstaller
{
    /// <param name="scene">The scene being loaded; the panel will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<WebBrowser>();
        builder.Single<WebPageReadiness>();
        scene.Add(WebViewPanel.Create().Object);
    }
}
