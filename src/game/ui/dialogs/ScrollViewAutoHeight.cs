namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>Makes a scroll view as high as its content, within limits; only a higher content scrolls.</summary>
public sealed class ScrollViewAutoHeight : Component
{
    public ScrollView ScrollRect { get; set; } = null!;

    /// <summary>Gets the height, unless there is a layout element to ask for it.</summary>
    public RectTransform ScrollRoot { get; set; } = null!;

    public LayoutElement? LayoutElement { get; set; }

    public float MinHeight { get; set; }

    public float MaxHeight { get; set; } = 500;

    public void Refresh()
    {
        var content = ScrollRect.Content;
        Layout.RebuildNow(content);
        var wanted = Layout.PreferredSize(content).Y;
        var height = Math.Max(MinHeight, Math.Min(MaxHeight, wanted));
        if (LayoutElement is not null)
        {
            LayoutElement.MinSize = LayoutElement.MinSize with { Y = height };
            return;
        }
        ScrollRoot.SetSize(Axis.Vertical, height);
        ScrollRect.Vertical = wanted > height + 0.1f;
        ScrollRect.Position = Vector2.UnitY;
    }

    protected override void OnEnable() => Refresh();
}
