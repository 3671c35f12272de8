using Engine;
using FenloLib.NavigationLayer;
using Game.Content;

namespace Game.Machines;

/// <summary>Tells before a match which balls are worth going for.</summary>
public sealed partial class PointsInfoPanel : GenericPopup
{
    public override string BusinessName => "PointsInfo";

    protected override void OnCreate()
    {
        Initialise();
        Mediator.Subscribe<OpenPointsInfo>(Open);
    }

    protected override void OnDestroy() => Mediator.UnSubscribe<OpenPointsInfo>(Open);

    void Open(OpenPointsInfo message)
    {
        dialog.Title = LocalizationService.Get(LocKeys.Points.InfoTitle);
        balls.SetBallValues(message.Values);
        NavigationManager.PushAsync(this, message.PushMode, instant: false).Forget();
    }

    void Close() => NavigationManager.CloseAsync(this, instant: false).Forget();
}
