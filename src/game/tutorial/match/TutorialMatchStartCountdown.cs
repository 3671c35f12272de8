/*
 * Counts from three to one in pictures, shows the starting word and hides itself again. Create
 * builds everything inactive; ShowCountdown switches it on and takes about four seconds, one for
 * each picture and one for the word. If its token is cancelled, it ends before its own Hide, so
 * the caller has to call Hide then.
 */
namespace Game.Tutorial;

/// <summary>Three, two, one.</summary>
public sealed class TutorialMatchStartCountdown : Component
{
    const float CountdownDuration = 1, FadeDuration = 0.3f;

    Image number = null!;
    Label words = null!, go = null!;

    public static TutorialMatchStartCountdown Create(SceneObject parent) =>
        Build.Box(parent, Boxes.Flat(Palette.Ink.WithAlpha(0.6f), 0), "Countdown").Fill().Object.Add<TutorialMatchStartCountdown>(countdown =>
        {
            var place = countdown.Object;
            countdown.number = Build.Picture(place, "countdown-3").At(0, 10, 500, 500, Alignment.MiddleCenter);
            countdown.words = Build.Text(place, "", TextStyles.Title).Says(LocKeys.Tutorial.MatchBeginsIn).At(0, 370, 1000, 100, Alignment.MiddleCenter);
            countdown.go = Build.Text(place, "", TextStyles.Title with { Size = 200 }).Says(LocKeys.Tutorial.MatchStarts).At(0, 10, 1000, 300, Alignment.MiddleCenter);
            place.IsActive = false;
        });

    public async Task ShowCountdown(CancellationToken token)
    {
        // Everything is set anew because an earlier run leaves the number and the words inactive
        // and the starting word active.
        Object.IsActive = number.Object.IsActive = words.Object.IsActive = true;
        go.Object.IsActive = false;
        for (var left = 3; left > 0; left--)
        {
            number.Sprite = Build.Art($"countdown-{left}");
            Pop(number.Transform);
            GameAudioManager.PlayClip("timer_beat");
            await Wait.Seconds(CountdownDuration, token);
        }

        number.Object.IsActive = words.Object.IsActive = false;
        go.Object.IsActive = true;
        Pop(go.Transform);
        await Wait.Seconds(CountdownDuration, token);
        Hide();
    }

    public void Hide() => Object.IsActive = false;

    static void Pop(RectTransform thing)
    {
        // Grows from nothing. The tween is not awaited, but its 0.3 seconds end well within the
        // second that each picture stays, so two of them do not meet on the number.
        thing.LocalScale = default;
        _ = thing.ScaleTo(1, FadeDuration, new() { Ease = Ease.OutBack });
    }
}
