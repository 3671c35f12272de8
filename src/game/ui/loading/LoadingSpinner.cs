/// <summary>Stands over everything and takes every touch while the player waits. <see cref="LoadingScreen"/> says when.</summary>
public sealed partial class LoadingSpinner : GenericPopup
{
    public override string BusinessName => "Loading";

    protected override void OnReady()
    {
        this.Listen<OpenLoadingScreen>(message => ShowGenericPanel(message.now, message.timing).Forget());
        this.Listen<CloseLoadingScreen>(message => CloseGenericPanel(message.now, message.timing).Forget());
    }
}
