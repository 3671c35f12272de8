/*
 * Checks the two effects around a prize: icons that fly from a reward to a counter, and a wheel
 * that stops at a chosen slice. Everything hangs on one page with a canvas, and the tests step
 * through the animation by hand to look at it midway and at its end.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Machine;

public class RewardTests : AppTest
{
    readonly SceneObject page = new("Page");

    public RewardTests()
    {
        page.Add<Canvas>();
        Scene.Add(page);
    }

    int Flying => page.AllInChildren<MovableRewardObject>().Count(icon => icon.Object.IsActiveInScene);

    /// <summary>
    /// An amount of 0 still sends one icon, 3 send three, and 250 are held to ten. XP and unknown
    /// codes send none, yet their launch has to complete as well.
    /// </summary>
    [Theory]
    [InlineData("CASH", 0, 1)]
    [InlineData("GEMS", 3, 3)]
    [InlineData("FREEZE", 250, 10)]
    [InlineData("XP", 5, 0)]
    [InlineData("NOTHING", 5, 0)]
    public void Won_things_fly_to_their_counter_in_the_header(string code, uint amount, int icons)
    {
        var start = Place(500, 400, 300);
        (TopHeaderAccessor.CashHolder, TopHeaderAccessor.ChipHolder) = (Place(100, 2000, 80), Place(400, 2000, 80));
        (TopHeaderAccessor.InventoryHolder, TopHeaderAccessor.PlayerIcon) = (Place(700, 2000, 80), Place(900, 2000, 80));
        var launch = Services.Resolve<IRewardExplosion>().TriggerExplosionOnHeader(code, amount, start);
        // The reward may go while its icons fly.
        start.Object.Destroy();
        // The last one sets out just before the first one arrives.
        for (var frame = 0; frame < 72; frame++)
            Loop.Step(0.01f);
        Assert.Equal(icons, Flying);
        if (icons > 0)
            Assert.All(page.AllInChildren<MovableRewardObject>(), icon => Assert.Equal(new Vector2(256), icon.Transform.SizeDelta));
        Run(1);
        Assert.True(launch.IsCompletedSuccessfully);
        Assert.Equal(0, Flying);
    }

    /// <summary>
    /// The page is destroyed in mid-flight. The task must still end, or whoever awaits it would
    /// hang.
    /// </summary>
    [Fact]
    public void Icons_on_their_way_end_with_the_screen_that_they_fly_on()
    {
        var launch = Services.Resolve<IRewardExplosion>().TriggerExplosionToLocation("CASH", 9, Place(0, 0, 100), Place(500, 900, 100));
        Run(0.2f);
        page.Destroy();
        Run(1);
        Assert.True(launch.IsCompleted);
    }

    [Fact]
    public void A_wheel_stops_with_the_wanted_slice_under_the_pointer()
    {
        var view = WheelView.Create(page);
        var wheel = new WheelController(view, new WheelSettings());
        var slices = wheel.Build(24, Color.White, Color.Black);
        var ticks = 0;
        wheel.Ticked += () => ticks++;
        // The second turn starts where the first one stopped, not at zero.
        for (var round = 0; round < 2; round++)
        {
            var before = view.CurrentZ;
            ticks = 0;
            var spin = wheel.SpinToIndexAsync(3, default);
            Loop.StepUntil(() => spin.IsCompleted);
            Assert.Same(slices[3], spin.Result);
            // Brings a negative angle into 0 to 360: -310 becomes 50. With 24 slices each is 15
            // degrees wide, so slice 3 lies between 45 and 60.
            var place = (view.CurrentZ % 360 + 360) % 360;
            Assert.InRange(place, 45, 60);
            // Back by 20 degrees, then forth again; one tick for each slice that passes.
            Assert.InRange(ticks, (before - view.CurrentZ) / 15, (before - view.CurrentZ + 40) / 15 + 2);
        }
    }

    /// <summary>
    /// Both anchors are in the corner, so x and y count from there whatever the size of the page.
    /// </summary>
    RectTransform Place(float x, float y, float size)
    {
        var place = new SceneObject("Place", page);
        place.Transform.SizeDelta = new(size);
        place.Transform.AnchorMin = place.Transform.AnchorMax = Vector2.Zero;
        place.Transform.AnchoredPosition = new(x, y);
        return place.Transform;
    }
}
