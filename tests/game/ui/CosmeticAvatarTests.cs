/*
 * Checks that a reused avatar view ignores a picture that arrives late for its former player. Two
 * task sources stand for the downloads, so the test decides which one finishes first.
 */
using Xunit;

namespace Game.Tests.Ui;

public class CosmeticAvatarTests : UiTest
{
    [Fact]
    public void A_view_that_is_used_again_keeps_the_newer_player_whoever_loads_faster()
    {
        var face = Build.Face(new SceneObject("Seat"), "avatar-hidden");
        var view = new CosmeticAvatarViewUnifier(face);
        var (slow, fast) = (new TaskCompletionSource<Sprite?>(), new TaskCompletionSource<Sprite?>());
        view.Setup(Player(slow));
        view.Setup(Player(fast));
        // Both pictures are still loading here, so this is what the view shows while it waits.
        var hidden = face.Picture.Sprite;
        fast.SetResult(Build.Art("avatar-fox"));
        var shown = face.Picture.Sprite;
        Assert.NotSame(hidden, shown);
        slow.SetResult(Build.Art("avatar-cat"));
        Assert.Same(shown, face.Picture.Sprite);

        static ProfileModel Player(TaskCompletionSource<Sprite?> picture)
        {
            var player = new ProfileModel { Avatar = new ThemeSelection { Path = "avatar" } };
            player.SetAvatarSpriteDelegate((_, _) => picture.Task);
            return player;
        }
    }
}
