namespace Game.Ui;

/// <summary>
/// Scrolls its list so that the field that is typed in stands above an on-screen keyboard, once for each field. Where the
/// list is too short for that, it has room below its end for as long as the keyboard is there.
/// </summary>
public sealed class KeyboardScrollContentFitter : Component
{
    const float Seconds = 0.25f, Padding = 40;

    /// <summary>Some phones do not say how high their keyboard is.</summary>
    const float LeastShareOfScreen = 0.2f, UsualShareOfScreen = 0.5f;

    // The last thing in the list, without height while there is no keyboard.
    LayoutElement room = null!;
    InputField? scrolledField;
    Tween? closing;

    protected override void OnCreate()
    {
        room = Build.Group(Object.Get<ScrollView>()!.Content.Object, "Room for the keyboard").Object.Add<LayoutElement>();
        SetRoom(0);
    }

    protected override void OnFrame()
    {
        if (Input.Keyboard.Visible && Input.Focused is InputField field && field.Object.InParents<KeyboardScrollContentFitter>() == this)
        {
            if (field != scrolledField)
                ScrollAboveKeyboard(scrolledField = field);
        }
        // A finger that still holds the list must not feel it shrink.
        else if (scrolledField is not null && !Input.Keyboard.Visible && !Input.IsDown)
        {
            scrolledField = null;
            closing = Tween.Run(room.PreferredSize.Y, 0, Seconds, SetRoom, new() { Ease = Ease.OutCubic, RealTime = true, Owner = this });
        }
    }

    protected override void OnDisable()
    {
        closing?.Stop();
        scrolledField = null;
        SetRoom(0);
    }

    void ScrollAboveKeyboard(InputField field)
    {
        var view = Object.Get<ScrollView>()!;
        var scale = Object.InParents<Canvas>()!.ScaleFactor;
        var screen = Application.ScreenSize.Y;
        var keyboard = Input.Keyboard.Height >= LeastShareOfScreen * screen ? Input.Keyboard.Height : UsualShareOfScreen * screen;
        var shift = (keyboard - field.Transform.ToWorld(new(0, field.Transform.Rect.YMin, 0)).Y) / scale + Padding;
        if (shift <= 0)
            return;
        closing?.Stop();
        var hidden = view.Content.Rect.Height - view.Viewport.Rect.Height;
        var goal = (1 - view.Position.Y) * Math.Max(0, hidden) + shift;
        if (goal > hidden)
        {
            SetRoom(room.PreferredSize.Y + goal - hidden);
            Layout.RebuildNow(view.Content);
            hidden = goal;
        }

        view.StopMoving();
        Tween.StopAll(view);
        view.ScrollTo(new(0, 1 - goal / hidden), Seconds, new() { Ease = Ease.OutCubic, RealTime = true });
    }

    void SetRoom(float height) => room.PreferredSize = new(-1, height);
}
