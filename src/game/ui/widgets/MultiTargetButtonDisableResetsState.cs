namespace Game.Ui;

/// <summary>The same, but always dull when it is disabled.</summary>
public sealed class MultiTargetButtonDisableResetsState : MultiTargetButton
{
    protected override bool ShouldResetLockedState(ControlState state) => true;
}
