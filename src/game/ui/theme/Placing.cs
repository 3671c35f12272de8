namespace Game.Ui;

/// <summary>Places things as a layout reads them: from an edge of their parent, in units, downwards.</summary>
public static class Placing
{
    /// <summary>
    /// Puts the upper left corner there. Measured from another place of the parent the numbers count inwards: from the lower right
    /// one, 40 and 20 leave that much room at the right and below; from a middle they shift right and down.
    /// </summary>
    public static T At<T>(this T component, float x, float y, float width, float height, Alignment from = Alignment.UpperLeft)
        where T : Component
    {
        var rect = component.Transform;
        var (column, row) = ((int)from % 3, (int)from / 3);
        rect.AnchorMin = rect.AnchorMax = new Vector2(column / 2f, 1 - row / 2f);
        rect.Pivot = new Vector2(0.5f);
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(
            column switch { 0 => x + width / 2, 1 => x, _ => -x - width / 2 },
            row switch { 0 => -y - height / 2, 1 => -y, _ => y + height / 2 });
        return component;
    }

    /// <summary>The same with the size that it has.</summary>
    public static T At<T>(this T component, float x, float y, Alignment from = Alignment.UpperLeft)
        where T : Component => component.At(x, y, component.Transform.Rect.Width, component.Transform.Rect.Height, from);

    /// <summary>Takes the parent's room but for these margins.</summary>
    public static T Fill<T>(this T component, float left = 0, float top = 0, float right = 0, float bottom = 0)
        where T : Component
    {
        var rect = component.Transform;
        rect.FillParent();
        rect.OffsetMin = new Vector2(left, bottom);
        rect.OffsetMax = new Vector2(-right, -top);
        return component;
    }

    /// <summary>A size of its own, for things that a row or column places.</summary>
    public static T Sized<T>(this T component, float width, float height)
        where T : Component => component.At(0, 0, width, height);
}
