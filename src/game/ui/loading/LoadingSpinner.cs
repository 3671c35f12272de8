using Engine;
using FenloLib.NavigationLayer;

/// <summary>Stands over everything and takes every touch while the app waits. The last message decides: nobody counts.</summary>
public sealed partial class LoadingSpinner : GenericPopup
{
    public override string BusinessName => "Loading";

    public override void Initialise()
    {
        base.Initialise();
        Mediator.Subscribe<OpenLoadingScreen>(OnShow);
        Mediator.Subscribe<CloseLoadingScreen>(OnClose);
    }

    protected override void OnCreate() => Initialise();

    protected override void OnDestroy()
    {
        Mediator.UnSubscribe<OpenLoadingScreen>(OnShow);
        Mediator.UnSubscribe<CloseLoadingScreen>(OnClose);
    }

    void OnShow(OpenLoadingScreen message) => ShowGenericPanel(message.now, message.timing).Forget();

    void OnClose(CloseLoadingScreen message) => CloseGenericPanel(message.now, message.timing).Forget();
}
