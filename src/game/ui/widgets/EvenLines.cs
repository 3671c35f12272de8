namespace Game.Ui;

/// <summary>Keeps its label as narrow as it can be without another line: then all lines are about equally long.</summary>
public sealed class EvenLines : Component
{
    string? measured;
    float room;

    public static Vector2 SizeOf(Label label, float room)
    {
        const float Step = 20;
        var height = label.PreferredSize(room).Y;
        while (room > Step && label.PreferredSize(room - Step).Y <= height)
            room -= Step;
        return new(room, height);
    }

    protected override void OnCreate() => room = Transform.Rect.Width;

    protected override void OnLateFrame()
    {
        var label = Object.Get<Label>()!;
        if (label.Text == measured)
            return;
        measured = label.Text;
        Transform.SizeDelta = Transform.SizeDelta with { X = SizeOf(label, room).X };
    }
}
