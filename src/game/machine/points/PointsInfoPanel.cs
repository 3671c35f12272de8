namespace Game.Machines;

/// <summary>Tells before a match which balls are worth going for.</summary>
public sealed partial class PointsInfoPanel : GenericPopup
{
    public override string BusinessName => "PointsInfo";

    protected override void OnReady() => OpenOn<OpenPointsInfo>(message => balls.SetBallValues(message.Values));
}
