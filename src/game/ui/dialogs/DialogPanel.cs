namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>
/// What the dialogs share: a panel that the mascot holds, with a title and, where they are asked for, a sheet to read and
/// room for buttons. It is as high as its content, which anybody may add to.
/// </summary>
public sealed class DialogPanel : Component
{
    const float Width = 940, Margin = 44, SheetMargin = 54;
    const string CopyMark = "copy:";

    static readonly ButtonSize AnswerSize = new(148, 46, 40, 60);

    SceneObject heading = null!;
    Label title = null!;
    Label? message;
    ScrollViewAutoHeight sheet = null!;
    Image mist = null!;
    RectTransform buttons = null!;

    /// <summary>None takes no room.</summary>
    public string? Title
    {
        set
        {
            title.Text = value ?? "";
            MakeRoomForTitle();
        }
    }

    /// <summary>A title of the app's own, in whatever language is selected.</summary>
    public string TitleKey
    {
        set
        {
            title.Says(value);
            MakeRoomForTitle();
        }
    }

    public string Message
    {
        set
        {
            message ??= AddSheet();
            message.Text = value;
            // How many lines there are depends on the width of the sheet.
            Layout.RebuildNow(Transform);
            sheet.Refresh();
            ShowMist(Vector2.UnitY);
        }
    }

    public static DialogPanel Create(GenericPopup popup, float width = Width)
    {
        var panel = Build.Box(popup.PanelCanvasGroup.Object, Boxes.Panel(72), "Dialog").At(0, 16, width, 760, Alignment.MiddleCenter).Object;
        panel.Add<LayoutGroup>(group =>
        {
            (group.Direction, group.Alignment) = (Direction.Vertical, Alignment.UpperCenter);
            (group.SizesChildren, group.SharesRoom) = (Axes.Both, Axes.Horizontal);
            group.Spacing = new(52);
        });
        panel.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);

        var dialog = panel.Add<DialogPanel>();
        dialog.heading = Build.Group(panel, "Heading").Object;
        // Clear of the close button, however long it is.
        dialog.heading.Add<LayoutGroup>(group =>
            (group.Direction, group.SizesChildren, group.SharesRoom, group.Padding) = (Direction.Vertical, Axes.Both, Axes.Horizontal, new(38, 0, 38, 0)));
        dialog.title = Build.Reading(dialog.heading, "", TextStyles.DialogHeading, TextAlign.Center);
        dialog.buttons = Build.Group(panel, "Buttons");
        dialog.buttons.Object.Add<LayoutElement>(room => room.PreferredSize = new(0, AnswerSize.Height + 28));
        dialog.buttons.Object.IsActive = false;
        Build.Mascot(panel);
        return dialog;
    }

    /// <summary>An answer on the left or right half of the foot, or a wider one in its middle.</summary>
    public Button AddAnswer(Tone tone, Alignment place)
    {
        buttons.Object.IsActive = true;
        buttons.SetAsLastSibling();
        var answer = Build.Button(buttons.Object, "", tone, AnswerSize);
        Place(answer, place);
        return answer;
    }

    public static void Place(Button answer, Alignment place)
    {
        var isAlone = place == Alignment.LowerCenter;
        answer.At(isAlone ? 0 : 4, 0, isAlone ? 520 : 402, AnswerSize.Height, place);
    }

    /// <summary>The red button over the upper right corner.</summary>
    public Button AddClose()
    {
        var close = Build.IconButton(Object, "i-close", Tone.Red).At(-26, -30, Alignment.UpperRight);
        close.Object.Add<LayoutElement>(place => place.IgnoresLayout = true);
        return close;
    }

    void MakeRoomForTitle()
    {
        heading.IsActive = title.Text.Length > 0;
        // Without a title the sheet keeps clear of the mascot's fingers and the close button.
        Object.Get<LayoutGroup>()!.Padding = new(Margin, heading.IsActive ? 60 : 92, Margin, 56);
    }

    Label AddSheet()
    {
        // The paper shows a little above and below the text that scrolls on it.
        var root = Build.Group(Object, "Sheet").Object;
        root.Transform.SiblingIndex = buttons.SiblingIndex;
        Build.Box(root, Boxes.Sheet(48), "Paper").Fill(0, -8, 0, -8);
        var view = root.Add<ScrollView>();
        view.Viewport = Build.Group(root, "Viewport");
        view.Viewport.Object.Add<Mask>(mask => mask.Corner = 40).Fill();
        view.Content = Build.Group(view.Viewport.Object, "Content");
        (view.Content.AnchorMin, view.Content.AnchorMax, view.Content.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1));
        view.Content.SizeDelta = new(0, 100);
        view.Content.Object.Add<LayoutGroup>(group =>
        {
            (group.Direction, group.Alignment, group.Padding) = (Direction.Vertical, Alignment.MiddleCenter, new(SheetMargin, 40, SheetMargin, 40));
            (group.SizesChildren, group.SharesRoom) = (Axes.Both, Axes.Horizontal);
        });
        view.Content.Object.Add<LayoutElement>(element => element.MinSize = new(0, 284));
        view.Content.Object.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);
        mist = Build.Box(view.Viewport.Object, Boxes.Mist(Color.Hex(0xF0EAFF, 0), Color.Hex(0xF0EAFF)), "Mist").At(0, 0, Width, 120, Alignment.LowerCenter);
        mist.TakesTouches = false;
        view.Changed = ShowMist;
        var text = Build.Reading(view.Content.Object, "", TextStyles.DialogReading, TextAlign.Center);
        (text.IsRich, text.LinkClicked) = (true, Follow);
        sheet = root.Add<ScrollViewAutoHeight>(height => (height.ScrollRect, height.ScrollRoot) = (view, root.Transform));
        return text;
    }

    // The text fades out where it goes on below.
    void ShowMist(Vector2 place) => mist.Color = Palette.White.WithAlpha(sheet.ScrollRect.Vertical ? Math.Clamp(place.Y * 6, 0, 1) : 0);

    /// <summary>What is marked so goes to the clipboard, everything else is a web page.</summary>
    static void Follow(string link)
    {
        VibrationManager.Vibrate();
        if (link.StartsWith(CopyMark, StringComparison.Ordinal))
            Application.Clipboard = link[CopyMark.Length..];
        else
            DeviceApps.OpenPageAsync(link).Forget();
    }
}
