/*
 * Shows one question at a time and turns the tap on it into the result of a task. AskAsync waits
 * for its turn, has Build make the layer with its card and choices, and then awaits a completion
 * source that a tap, the destruction of the dialog or the token can complete. Whatever ends it,
 * the finally block clears IsOpen and destroys the dialog.
 */
namespace Game.Platform;

/// <summary>A question of the simulated phone, above everything that the game shows.</summary>
public static class PhoneDialog
{
    /// <summary>
    /// Lies between the keyboard's strip at 999 and the vibration frame at 1001; banners come at
    /// 1002.
    /// </summary>
    const int AboveAllScreens = 1000;
    const float RowHeight = 120;

    static AsyncLock oneAtATime = new();

    /// <summary>The player has the phone's question before him, not the game.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>Answers the number of the choice that was tapped; null when the dialog was closed.</summary>
    public static Task<int?> AskAsync(string title, string text, params IReadOnlyList<string> choices) => AskAsync(title, text, choices, CancellationToken.None);

    /// <param name="token">Takes the question back.</param>
    /// <param name="fill">Puts more than words above the choices.</param>
    public static async Task<int?> AskAsync(string title, string text, IReadOnlyList<string> choices, CancellationToken token, Action<SceneObject>? fill = null)
    {
        // Later questions queue here, and the token ends this wait too. Being declared first, the
        // turn is given back last, after the dialog has been destroyed, so two never overlap.
        using var turn = await oneAtATime.Enter(token);
        using var question = LoadingScreen.Lift();
        // The first answer wins. The Try methods matter because destroying the dialog in the
        // finally block can report null after a choice has already been made.
        var answer = new TaskCompletionSource<int?>();
        var dialog = Build(title, text, choices, choice => answer.TrySetResult(choice), AboveAllScreens, fill);
        await using var gone = dialog.Destroyed.Register(() => answer.TrySetResult(null));
        // Cancelling makes the await throw, while a closed dialog gives null, so a caller can tell
        // the two apart.
        await using var takenBack = token.Register(() => answer.TrySetCanceled(token));
        Scene.Active.Add(dialog);
        IsOpen = true;
        try
        {
            return await answer.Task;
        }
        finally
        {
            IsOpen = false;
            dialog.Destroy();
        }
    }

    internal static void Reset() => (oneAtATime, IsOpen) = (new(), false);

    /// <summary>Answers nothing when the player taps beside the choices.</summary>
    internal static SceneObject Build(string title, string text, IReadOnlyList<string> choices, Action<int?> answer, int order, Action<SceneObject>? fill = null)
    {
        var dialog = PhoneLook.Layer("PhoneDialog", order);
        var shade = new SceneObject("Shade", dialog);
        shade.Transform.FillParent();
        shade.Add<Image>(image => image.Color = PhoneLook.Shade);
        shade.Add<Button>(button => button.Clicked += () => answer(null));

        var card = PhoneLook.AddCard(dialog, (title, PhoneLook.Title), (text, PhoneLook.Plain));
        // Runs before the choices are added, so its content stands between text and choices, and
        // before Build returns, so NativeCalendarBridge has its wheels by the time an answer
        // comes.
        fill?.Invoke(card);
        for (var i = 0; i < choices.Count; i++)
        {
            // A copy for each round: the lambdas would otherwise share i, and with three choices
            // each tap would answer 3.
            var choice = i;
            AddChoice(card, choices[i], () => answer(choice));
        }
        SecondTap.Catch(dialog);
        return dialog;
    }

    static void AddChoice(SceneObject card, string text, Action chosen)
    {
        var row = new SceneObject(text, card);
        row.Add<LayoutElement>(element => element.PreferredSize = new Vector2(-1, RowHeight));
        var image = row.Add<Image>(image => (image.Color, image.Corner) = (PhoneLook.Row, 16));
        row.Add<Button>(button =>
        {
            (button.Target, button.Colors) = (image, new ControlColors(Color.White, PhoneLook.PressedRow, Color.White));
            button.Clicked += chosen;
        });
        var label = new SceneObject("Text", row);
        label.Transform.FillParent();
        label.Add<Label>(words => (words.Text, words.Style, words.Align) = (text, PhoneLook.Plain, TextAlign.Center));
    }
}
