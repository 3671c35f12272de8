/*
 * Edits one string by keys, typed or pasted characters and pointer, and shows it through a child
 * Label with TypingMarks beside it. Typed and Erase work out a new text and hand it to Write,
 * which stores it through Take, places the caret and raises Changed. Selection lives in anchor and
 * focus, and Select keeps both on the borders of whole signs before ShowCaret shifts the label.
 * Which field has the focus is held by Input, so the code asks IsFocused. Label and marks are
 * built the first time TextLabel is read, which OnCreate does at the latest.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>A text that the player types, with caret, selection and clipboard.</summary>
public sealed class InputField : Control, IKeys, IPointerClick, IDragBegin, IDrag, IDragEnd
{
    const char Dropped = '\0';

    /// <summary>
    /// Null until BuildParts has run; ShowCaret takes that as the sign that marks is not there
    /// either.
    /// </summary>
    Label? label;
    TypingMarks marks = null!;
    string text = "";
    /// <summary>
    /// Places in text, counted in chars. anchor is where a selection began and focus is its moving
    /// end, the caret; focus may be the smaller one, and equal places mean that nothing is
    /// selected.
    /// </summary>
    int anchor, focus, limit;
    /// <summary>
    /// wantsFocus remembers a call of Focus that came too early, and isSelecting whether the
    /// current press selects text or drags the list.
    /// </summary>
    bool wantsFocus, multiLine, isSelecting;

    /// <summary>Setting it raises <see cref="Changed"/>; the caret stays inside the text.</summary>
    public string Text
    {
        get => text;
        set
        {
            // Take answers false for an equal text, so setting the same value raises nothing.
            // Limit, Check and Validator are not asked here; they act on what goes through Typed.
            if (Take(value))
                Changed?.Invoke(text);
        }
    }

    /// <summary>Most characters; 0 is without limit.</summary>
    public int Limit { get => limit; set => limit = Math.Max(0, value); }

    public bool MultiLine
    {
        get => multiLine;
        set
        {
            multiLine = value;
            TextLabel.Wraps = value;
            TextLabel.Align = value ? TextAlign.UpperLeft : TextAlign.Left;
            ShowCaret();
        }
    }

    public ContentType Content
    {
        get;
        // Every value but Custom overwrites Keyboard and Check, so own choices for these have to
        // be set after Content.
        set
        {
            field = value;
            if (value == ContentType.Custom)
                return;
            (Keyboard, Check) = value == ContentType.EmailAddress
                ? (KeyboardKind.EmailAddress, CharacterCheck.EmailAddress)
                : (KeyboardKind.Default, CharacterCheck.None);
        }
    }

    public KeyboardKind Keyboard { get; set; }
    public CharacterCheck Check { get; set; }

    /// <summary>Asked for every typed or pasted character, with the text and the place; its answer is inserted, '\0' drops it.</summary>
    public Func<string, int, char, char>? Validator { get; set; }

    public int Caret
    {
        get => focus;
        set => Select(value, value);
    }

    public bool IsFocused => Input.Focused == this;

    /// <summary>Seen while the text is empty.</summary>
    public SceneObject? Placeholder
    {
        get;
        set
        {
            field = value;
            if (value is not null)
                value.IsActive = text.Length == 0;
        }
    }

    /// <summary>Shows the text; made with the field.</summary>
    public Label TextLabel
    {
        get
        {
            if (label is null)
                BuildParts();
            return label!;
        }
    }

    /// <summary>The part of the field that the text may take.</summary>
    public RectTransform TextArea => TextLabel.Transform.Parent!;
    public Color SelectionColor { get; set; } = new(0.5f, 0.65f, 1, 0.6f);

    public Action<string>? Changed { get; set; }
    public Action<string>? Selected { get; set; }
    public Action<string>? Deselected { get; set; }
    public Action<string>? EditEnded { get; set; }
    public Action<string>? Submitted { get; set; }

    /// <summary>
    /// The two ends in rising order, whichever way the selection was made.
    /// </summary>
    internal (int From, int To) Selection => (Math.Min(anchor, focus), Math.Max(anchor, focus));

    public void SetSilently(string value) => Take(value);

    /// <summary>Starts typing here; when the field is not usable yet, as soon as it is.</summary>
    public void Focus()
    {
        // While the field is not usable only the wish is kept, and OnFrame calls again each frame
        // until it can be met or Unfocus withdraws it.
        wantsFocus = !IsUsable;
        if (wantsFocus || IsFocused)
            return;
        // Comes before ShowCaret, which reads IsFocused to choose between the resting and the
        // typing view.
        Input.Focused = this;
        (anchor, focus) = (text.Length, text.Length);
        Refresh();
        ShowCaret();
        Tell(Selected);
    }

    public void Unfocus()
    {
        wantsFocus = false;
        if (IsFocused)
            Input.ClearFocus();
    }

    /// <summary>
    /// Replaces the selection: with "abcd", 1 to 3 selected and "xy" typed, built goes from "ad"
    /// over "axd" to "axyd" and the caret ends at 3. Changed is raised at most once, however long
    /// the pasted text is.
    /// </summary>
    public void Typed(string typed)
    {
        if (!IsUsable)
            return;
        var before = text;
        var (from, to) = Selection;
        var built = new StringBuilder(text).Remove(from, to - from);
        // A pair of carriage return and line feed becomes one character here, so it counts once
        // against the limit.
        foreach (var character in typed.ReplaceLineEndings("\n"))
        {
            if (character == '\n' ? !MultiLine : char.IsControl(character))
                continue;
            var checkedCharacter = Validator is null ? Check.Apply(built.ToString(), from, character) : Validator(built.ToString(), from, character);
            // The selection is already taken out of built, so a full field still accepts a
            // replacement for what was selected.
            if (checkedCharacter == Dropped || Limit > 0 && built.Length >= Limit)
                continue;
            built.Insert(from++, checkedCharacter);
        }

        // The limit may have cut a pair in half.
        if (from > 0 && char.IsHighSurrogate(built[from - 1]))
            built.Remove(--from, 1);
        Write(built.ToString(), from, before);
    }

    public void Pressed(KeyPress press)
    {
        if (!IsUsable)
            return;
        var (from, to) = Selection;
        switch (press.Key)
        {
            case Key.Return when MultiLine:
                Typed("\n");
                break;
            case Key.Return:
                // Told before the focus is given up.
                Tell(Submitted);
                Unfocus();
                break;
            case Key.Escape:
                Unfocus();
                break;
            case Key.Tab:
                FocusNext(press.Shift ? -1 : 1);
                break;
            case Key.Backspace:
                // Without a selection from and to are both the caret, from which Word measures. In
                // "ab cd" with the caret at 5, Word(-1) gives -2 and 3 to 5 is erased; at 0 the
                // range is empty and Erase does nothing.
                Erase(from == to ? Step(from, press.Control ? Word(-1) : -1) : from, to);
                break;
            case Key.Delete:
                Erase(from, from == to ? Step(to, press.Control ? Word(1) : 1) : to);
                break;
            case Key.Left:
                // An arrow without Shift only collapses a selection: from 1 to 4, Left goes to 1
                // and Right to 4.
                MoveTo(from != to && !press.Shift ? from : Step(focus, press.Control ? Word(-1) : -1), press.Shift);
                break;
            case Key.Right:
                MoveTo(from != to && !press.Shift ? to : Step(focus, press.Control ? Word(1) : 1), press.Shift);
                break;
            case Key.Up:
                MoveTo(MultiLine ? LineAway(-1) : 0, press.Shift);
                break;
            case Key.Down:
                MoveTo(MultiLine ? LineAway(1) : text.Length, press.Shift);
                break;
            case Key.Home:
                MoveTo(0, press.Shift);
                break;
            case Key.End:
                MoveTo(text.Length, press.Shift);
                break;
            case Key.A when press.Control:
                Select(0, text.Length);
                break;
            case Key.C when press.Control && from < to:
                Application.Clipboard = text[from..to];
                break;
            case Key.X when press.Control && from < to:
                Application.Clipboard = text[from..to];
                Erase(from, to);
                break;
            case Key.V when press.Control:
                // Pasting takes the way of typing, so the same checks and limit hold.
                Typed(Application.Clipboard);
                break;
        }
    }

    public void FocusLost()
    {
        Refresh();
        ShowCaret();
        Tell(EditEnded);
        Tell(Deselected);
    }

    /// <summary>
    /// Decides for the whole gesture: the drag methods read isSelecting and not IsFocused, so the
    /// list gets either all of a drag or nothing of it.
    /// </summary>
    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        // Only a field that is typed in selects with the finger; else a drag belongs to the list around it.
        isSelecting = IsFocused;
        if (IsFocused)
            Caret = CharacterAt(e);
    }

    public void PointerClick(PointerEvent e)
    {
        if (!IsUsable || IsFocused)
            return;
        // Puts the caret at the end of the text, so the tapped place has to be set afterwards.
        Focus();
        Caret = CharacterAt(e);
    }

    public void DragBegin(PointerEvent e)
    {
        if (!isSelecting)
            List?.DragBegin(e);
    }

    public void Drag(PointerEvent e)
    {
        if (isSelecting)
            Select(anchor, CharacterAt(e));
        else
            List?.Drag(e);
    }

    public void DragEnd(PointerEvent e)
    {
        if (!isSelecting)
            List?.DragEnd(e);
    }

    protected override bool IsSelected => IsFocused;

    protected override void OnCreate() => _ = TextLabel;

    protected override void OnFrame()
    {
        if (wantsFocus)
            Focus();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Unfocus();
    }

    protected override void OnResized() => ShowCaret();

    ScrollView? List => Object.Parent?.InParents<ScrollView>();

    void BuildParts()
    {
        var area = new SceneObject("Text Area", Object);
        area.Transform.FillParent();
        area.Add<Mask>();
        var marksObject = new SceneObject("Marks", area);
        marks = marksObject.Add<TypingMarks>(m => m.Owner = this);
        // At 1 the label may not shrink a long text to fit; ShowCaret shifts it instead.
        label = new SceneObject("Text", area).Add<Label>(l => l.MinScale = 1);
        foreach (var part in new[] { marks.Transform, label.Transform })
            part.FillParent();
    }

    // Answers whether the text changed.
    bool Take(string value)
    {
        value ??= "";
        if (value == text)
            return false;
        text = value;
        // The label needs the new text before Select runs, because ShowCaret asks it where the
        // caret stands.
        TextLabel.Text = value;
        if (Placeholder is not null)
            Placeholder.IsActive = value.Length == 0;
        // Brings both places back into the new text: a caret at 5 in "hello" goes to 2 when the
        // text becomes "hi".
        Select(anchor, focus);
        return true;
    }

    void Write(string value, int caret, string before)
    {
        Take(value);
        // The caret is placed before Changed is told, so a handler finds text and caret in
        // agreement.
        Select(caret, caret);
        if (text != before)
            Tell(Changed);
    }

    void Erase(int from, int to)
    {
        if (from < to)
            Write(text.Remove(from, to - from), from, text);
    }

    void Select(int from, int to)
    {
        (anchor, focus) = (Whole(from, -1), Whole(to, -1));
        ShowCaret();
    }

    void MoveTo(int place, bool keepsAnchor) => Select(keepsAnchor ? anchor : place, place);

    /// <summary>
    /// Before an emoji of two chars at 0, a step of 1 lands inside at 1 and moves on to 2. Word
    /// gives 0 only at the ends of the text, where Whole has nothing to search; inside a sign a
    /// direction of 0 would loop forever.
    /// </summary>
    int Step(int from, int by) => Whole(from + by, Math.Sign(by));

    // Several characters may make one sign, such as an emoji: from inside of it the place moves on to its end or back to its beginning.
    int Whole(int place, int direction)
    {
        place = Math.Clamp(place, 0, text.Length);
        var signs = StringInfo.ParseCombiningCharacters(text);
        // signs holds the rising beginnings of the signs, the first being 0, so a search backwards
        // ends there. The end of the text is not among them and is let through by the first
        // condition.
        while (place < text.Length && Array.BinarySearch(signs, place) < 0)
            place += direction;
        return place;
    }

    // How far away the next word begins or ends.
    int Word(int direction)
    {
        // Passes over what is no letter or digit, then over the word: in "ab, cd" from 2 forwards
        // it reaches 6 and answers 4.
        var at = focus;
        while (IsIn(at) && !char.IsLetterOrDigit(Next(at)))
            at += direction;
        while (IsIn(at) && char.IsLetterOrDigit(Next(at)))
            at += direction;
        return at - focus;

        bool IsIn(int i) => direction < 0 ? i > 0 : i < text.Length;
        char Next(int i) => text[direction < 0 ? i - 1 : i];
    }

    int LineAway(int lines)
    {
        // Aims at the middle of the neighbouring line at the same x: from a line between 40 and
        // 80, one line down is 100.
        var (x, top, bottom) = TextLabel.PlaceOf(focus);
        return TextLabel.CharacterAt(x, (top + bottom) / 2 + lines * (bottom - top));
    }

    int CharacterAt(PointerEvent e)
    {
        var point = TextLabel.Transform.FromScreen(e.Position);
        var rect = TextLabel.Transform.Rect;
        // The rectangle's y grows upwards, while the label counts down from its upper left corner.
        return TextLabel.CharacterAt(point.X - rect.XMin, rect.YMax - point.Y);
    }

    // Shifts the text so that the caret is seen; at rest its beginning is, and a sign that it goes on.
    void ShowCaret()
    {
        if (label is null)
            return;
        marks.Restart();
        // Set before PlaceOf, which measures the text as it is laid out with this setting.
        label.Overflow = IsFocused || MultiLine ? Overflow.Overflow : Overflow.Ellipsis;
        var room = TextArea.Rect.Size;
        var (x, top, bottom) = label.PlaceOf(focus);
        var shift = label.Transform.AnchoredPosition;
        // Moves no further than needed. With room for 200, a caret 2 wide and x at 300, the shift
        // goes from 0 to -102; back at x 150 it stays, and at x 50 it becomes -50. The outer Min
        // and Max keep the text's beginning from leaving a gap.
        shift = !IsFocused ? Vector2.Zero
            : MultiLine ? new Vector2(0, Math.Max(0, Within(shift.Y, bottom - room.Y, top)))
            : new Vector2(Math.Min(0, Within(shift.X, -x, room.X - TypingMarks.CaretWidth - x)), 0);
        label.Transform.AnchoredPosition = marks.Transform.AnchoredPosition = shift;
    }

    /// <summary>
    /// When least is above most, least wins: of a line higher than the room, the lower edge is
    /// shown.
    /// </summary>
    static float Within(float value, float least, float most) => Math.Max(least, Math.Min(value, most));

    void FocusNext(int direction)
    {
        var top = Object;
        while (top.Parent is { } parent)
            top = parent;
        // This field stays in the list even if it is not usable, so IndexOf finds it and the count
        // is never 0.
        var fields = top.AllInChildren<InputField>().Where(f => f == this || f.IsUsable).ToList();
        // Adding the count keeps the sum from going below zero: of three fields, one back from 0
        // is 2.
        var next = fields[(fields.IndexOf(this) + direction + fields.Count) % fields.Count];
        if (next == this)
            return;
        next.Focus();
        next.Object.InParents<ScrollView>()?.Reveal(next.Transform);
    }

    void Tell(Action<string>? handler) => Guard(() => handler?.Invoke(text));
}
