/*
 * Moves its object down and back without end while enlarging and shrinking it. OnEnable takes the
 * current position as the start and OnDisable returns to it, so whoever moves the finger has to
 * disable it, set the place and enable it again.
 */
namespace Game.Tutorial;

/// <summary>A finger that shows by its movement where to press.</summary>
public sealed class TutorialFingerBounce : Component
{
    const float MoveDownPixels = 70, MoveSeconds = 1.5f, PauseSeconds = 1, ScalePeak = 1.1f;

    Vector2 start;

    protected override void OnEnable()
    {
        start = Transform.AnchoredPosition;
        Tween.Sequence(
            steps => steps
                .Append(() => Move(start - new Vector2(0, MoveDownPixels), ScalePeak))
                .Append(() => Move(start, 1)),
            new() { Loops = -1, Target = this, Owner = this });
    }

    protected override void OnDisable()
    {
        Tween.StopAll(this);
        // The tweens of Move belong to the Transform, so stopping those of this component doesn't
        // reach them.
        Tween.StopAll(Transform);
        Transform.LocalScale = Vector3.One;
        Transform.AnchoredPosition = start;
    }

    Tween Move(Vector2 place, float scale)
    {
        Transform.ScaleTo(scale, MoveSeconds, new() { Ease = Ease.InOutSine });
        Transform.MoveTo(place, MoveSeconds, new() { Ease = Ease.InOutSine });
        // The sequence waits for this empty tween: 1.5 s of movement and 1 s of rest.
        return Tween.After(MoveSeconds + PauseSeconds, () => { });
    }
}
