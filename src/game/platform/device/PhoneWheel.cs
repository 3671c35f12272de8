/*
 * Shows a column of lines in a ScrollView and settles on the one nearest the middle. Create lays
 * the lines out so that scroll position and line number convert into each other, through Chosen
 * one way and PlaceOf the other. OnFrame watches the position: while it moves nothing happens,
 * when it stops between lines Turn scrolls to the nearest, and when it rests on a new line Rested
 * is raised.
 */
namespace Game.Platform;

/// <summary>One of several wheels beside each other. It comes to rest with a line in the middle, which is the chosen one.</summary>
sealed class PhoneWheel : Component
{
    public const float Height = LinesInSight * LineHeight;

    const int LinesInSight = 5, WheelsBesideEachOther = 3;
    const float LineHeight = 88, Seconds = 0.2f;

    ScrollView view = null!;
    int count, chosen;
    Vector2 place;

    public event Action? Rested;

    public int Chosen => Math.Clamp((int)MathF.Round((1 - view.Position.Y) * (count - 1)), 0, count - 1);

    /// <param name="column">From the left, from 0 on.</param>
    public static PhoneWheel Create(SceneObject parent, IEnumerable<string> lines, int chosen, int column)
    {
        var root = new SceneObject("Wheel", parent);
        root.Transform.FillParent();
        (root.Transform.AnchorMin, root.Transform.AnchorMax) = (new((float)column / WheelsBesideEachOther, 0), new((column + 1f) / WheelsBesideEachOther, 1));
        root.Add<Image>().Color = Color.Clear;
        root.Add<Mask>();
        new SceneObject("Chosen", root).Add<Image>(band => (band.Color, band.Corner) = (PhoneLook.Row, 16)).Fill(8, Height / 2 - LineHeight / 2, 8, Height / 2 - LineHeight / 2);
        var content = new SceneObject("Lines", root).Transform;
        return root.Add<PhoneWheel>(wheel =>
        {
            foreach (var text in lines)
            {
                var number = wheel.count++;
                var line = new SceneObject(text, content.Object);
                Across(line.Transform, (LinesInSight / 2 + number) * LineHeight, LineHeight);
                line.Add<Image>().Color = Color.Clear;
                line.Add<Button>().Clicked += () => wheel.Turn(number);
                new SceneObject("Text", line).Add<Label>(label => (label.Text, label.Style, label.Align) = (text, PhoneLook.Title, TextAlign.Center)).Fill();
            }

            Across(content, -chosen * LineHeight, (wheel.count + LinesInSight - 1) * LineHeight);
            // Set to the starting line so that Rested is not raised for a choice nobody made.
            wheel.chosen = chosen;
            wheel.view = root.Add<ScrollView>(view => (view.Content, view.Viewport) = (content, root.Transform));
        });
    }

    public void Turn(int line)
    {
        if (line != Chosen || !IsAt(line))
            view.ScrollTo(PlaceOf(line), Seconds, new() { RealTime = true });
    }

    protected override void OnFrame()
    {
        // A scroll begun by Turn changes the position from frame to frame and so counts as moving,
        // which keeps OnFrame from starting it again.
        var isMoving = Input.IsDown || view.Position != place;
        place = view.Position;
        if (isMoving)
            return;
        if (!IsAt(Chosen))
            Turn(Chosen);
        else if (Chosen != chosen)
        {
            chosen = Chosen;
            Rested?.Invoke();
        }
    }

    static void Across(RectTransform rect, float top, float height)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(0, height), new(0, -top));
    }

    Vector2 PlaceOf(int line) => new(0, 1 - line / (count - 1f));

    /// <summary>
    /// Measured in lines, with a hundredth of a line allowed: rounding may keep the position from
    /// matching exactly, and the wheel would then turn to the same line again and again.
    /// </summary>
    bool IsAt(int line) => Math.Abs(view.Position.Y - PlaceOf(line).Y) * (count - 1) < 0.01f;
}
