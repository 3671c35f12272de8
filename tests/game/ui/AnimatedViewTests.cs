/*
 * Checks how animated views move and what they leave behind when they end, are switched off or
 * lose their object. The tests build an object, add it to the scene, run the clock to a chosen
 * moment and compare its transform with the resting values. Checks made straight after a switch,
 * with no Run between, demand that the resting values return at once.
 */
using Xunit;

namespace Game.Tests.Ui;

public class AnimatedViewTests : UiTest
{
    public static TheoryData<Type> Endless => [typeof(AnimatedPath), typeof(AnimatedShake), typeof(AnimatedRotation)];

    [Theory]
    [MemberData(nameof(Endless))]
    public void Idle_motions_go_on_until_they_are_switched_off_and_leave_no_trace(Type kind)
    {
        var moved = new SceneObject("Moved");
        moved.Transform.AnchoredPosition = new Vector2(100, 200);
        // The kind is known only at run time, so the generic Add is called by reflection.
        // Reflection does not fill in optional arguments, hence the explicit null. GetMethod by
        // name alone throws if Add ever gets a second public overload.
        var motion = (AnimatedView)typeof(SceneObject).GetMethod(nameof(SceneObject.Add))!.MakeGenericMethod(kind).Invoke(moved, [null])!;
        Scene.Add(moved);
        for (var round = 0; round < 2; round++)
        {
            Run(5);
            // Place and angle are kept together, so a motion that only shifts and one that only
            // turns both give distinct entries. More than five of ten samples must differ, even
            // after a long run.
            var places = new HashSet<(Vector2, float)>();
            for (var i = 0; i < 10; i++)
            {
                Run(0.05f);
                places.Add((moved.Transform.AnchoredPosition, moved.Transform.LocalAngles.Z));
            }
            Assert.True(places.Count > 5);

            motion.Enabled = false;
            Assert.Equal((new Vector2(100, 200), 0), (moved.Transform.AnchoredPosition, moved.Transform.LocalAngles.Z));
            motion.Enabled = true;
        }
    }

    [Fact]
    public void Shakes_end_where_they_began_and_only_a_turning_one_begins_anew()
    {
        var shaken = new SceneObject("Shaken");
        // Position, angle around Z and scale along X, in the same order as Now returns them.
        var rest = (new Vector2(100, 200), 30f, 1.5f);
        (shaken.Transform.AnchoredPosition, shaken.Transform.LocalAngles, shaken.Transform.LocalScale) = (rest.Item1, new(0, 0, 30), new(1.5f));
        shaken.Add<AnimatedPositionShake>();
        shaken.Add<AnimatedScaleShake>();
        var turning = shaken.Add<AnimatedRotationShake>();
        Scene.Add(shaken);
        Run(0.1f);
        var (place, angle, scale) = Now();
        Assert.True(place != rest.Item1 && angle != 30 && scale != 1.5f);
        // At 0.65 in total the position and scale shakes are over, while the rotation shake is
        // already in another round and needs switching off to return to 30.
        Run(0.55f);
        (place, angle, scale) = Now();
        Assert.Equal((rest.Item1, 1.5f), (place, scale));
        Assert.NotEqual(30, angle);
        turning.Enabled = false;
        Assert.Equal(rest, Now());

        (Vector2, float, float) Now() => (shaken.Transform.AnchoredPosition, shaken.Transform.LocalAngles.Z, shaken.Transform.LocalScale.X);
    }

    [Fact]
    public void A_shine_may_rest_first_for_a_time_of_its_own()
    {
        var shine = Build.Box(new SceneObject("Lit"), Boxes.Panel()).Object.Add<AnimatedShine>(light =>
            (light.Duration, light.StartFromInterval, light.IntervalRandomness) = (1, true, (0.5f, 0.9f)));
        var graphic = shine.Object.Get<Image>()!;
        Scene.Add(shine.Object.Parent!);
        // The shortest rest is 0.5, so at 0.4 the shine is still waiting, with a value below zero.
        Run(0.4f);
        Assert.True(graphic.Shine < 0);
        Assert.InRange(shine.Interval, 0.5f, 0.9f);
        // The clock now stands at Interval + 0.5, which is half of the sweep of length 1 after the
        // rest.
        Run(shine.Interval + 0.1f);
        Assert.InRange(graphic.Shine, 0, 1);
    }

    [Fact]
    public void A_pop_in_that_is_cut_short_ends_at_full_size()
    {
        var motion = new SceneObject("Popped").Add<AnimatedScale>(pop => pop.From = Vector2.Zero);
        Scene.Add(motion.Object);
        Run(0.1f);
        Assert.NotEqual(Vector3.One, motion.Transform.LocalScale);
        // Nothing runs after this, so switching the object off must itself set the full size.
        motion.Object.IsActive = false;
        Assert.Equal(Vector3.One, motion.Transform.LocalScale);
    }

    [Fact]
    public void A_button_dips_under_the_finger_only_when_it_can_be_pressed()
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        var button = new SceneObject("Button", canvas).Add<Button>();
        button.Object.Add<Image>();
        button.Object.Add<AnimatedButton>();
        Scene.Add(canvas);
        foreach (var usable in new[] { true, false })
        {
            button.Interactable = usable;
            TestInput.Press(button);
            Run(0.2f);
            Assert.Equal(usable ? 0.975f : 1, button.Transform.LocalScale.X, 0.0001f);
            TestInput.Release(Vector2.Zero);
            Run(0.2f);
            // Compared without tolerance: the button must return exactly to 1, or small errors
            // could add up over many presses.
            Assert.Equal(1, button.Transform.LocalScale.X);
        }
    }
}
