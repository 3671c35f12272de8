namespace Engine;

/// <summary>Pictures of a control's target for its states; a missing one is shown as normal.</summary>
public sealed record ControlSprites(Sprite? Normal, Sprite? Pressed = null, Sprite? Selected = null, Sprite? Disabled = null)
{
    public Sprite? For(ControlState state) => state switch
    {
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => Normal,
    } ?? Normal;
}
