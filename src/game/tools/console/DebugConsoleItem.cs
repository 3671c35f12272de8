/*
 * Shows one log line in the console's list, short at first and in full after a tap. Toggle
 * switches between the two and creates or destroys the suppress button with the long form. The
 * choice itself lives in the console, under the line's text, so it also holds for other lines with
 * the same text and outlasts this item.
 */
namespace Game.Tools;

/// <summary>One line of the console. A tap opens all of its text, with a button that decides whether such a line may bring the console up.</summary>
public sealed class DebugConsoleItem : Component
{
    static readonly TextStyle small = PhoneLook.Plain with { Size = 26 };

    DebugConsole console = null!;
    Label text = null!;
    /// <summary>
    /// Also marks the state: null while the line is closed, set while it is open.
    /// </summary>
    Button? suppressPopup;

    public ConsoleLine Line { get; private set; } = null!;

    /// <summary>
    /// Console and line are set before anything is built, since the colour and the short text are
    /// read from the line.
    /// </summary>
    public static DebugConsoleItem Create(SceneObject list, DebugConsole console, ConsoleLine line) => new SceneObject("Line", list).Add<DebugConsoleItem>(item =>
    {
        (item.console, item.Line) = (console, line);
        var row = item.Object;
        row.Add<Image>(plate => (plate.Color, plate.Corner) = (PhoneLook.Row, 12));
        row.Add<LayoutGroup>(column => (column.Direction, column.Padding, column.Spacing, column.SizesChildren, column.SharesRoom) =
            (Direction.Vertical, new(16, 12, 16, 12), new(12), Axes.Both, Axes.Horizontal));
        row.Add<Button>().Clicked = item.Toggle;
        var color = line.IsError ? Color.Hex(0xFF9AA6) : line.Type == LogType.Warning ? Palette.Gold : PhoneLook.Plain.Color;
        item.text = Build.Reading(row, item.Short, small.In(color));
    });

    string Short
    {
        get
        {
            // Keeps what stands before the stack trace heading, or the whole message when there is
            // none. Of 200 characters the first 160 are shown; Math.Min keeps a shorter message
            // from overrunning the slice.
            var message = Line.Message.Split(StackTraceLogger.Heading)[0].TrimEnd();
            return $"{Line.Time:HH:mm:ss} {message.AsSpan(0, Math.Min(message.Length, 160))}";
        }
    }

    void Toggle()
    {
        if (suppressPopup is null)
        {
            text.Text = $"{Line.Time:HH:mm:ss} {Line.Text.TrimEnd()}";
            suppressPopup = ToolLook.Button(Object, "", SwitchPopup, isAccent: true);
            suppressPopup.Object.Add<LayoutElement>(element => element.PreferredSize = new(-1, 80));
            CheckSuppressionParameters();
            return;
        }

        text.Text = Short;
        suppressPopup.Object.Destroy();
        suppressPopup = null;
    }

    void SwitchPopup()
    {
        console.Suppress(Line, !console.IsSuppressed(Line));
        CheckSuppressionParameters();
    }

    /// <summary>
    /// Needs the button to exist, so Toggle calls it only after creating one.
    /// </summary>
    void CheckSuppressionParameters() => suppressPopup!.Object.InChildren<Label>()!.Text = console.IsSuppressed(Line) ? "Disclose Popup" : "Suppress Popup";
}
