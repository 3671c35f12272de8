namespace Game.Match;

/// <summary>The surfaces of the podium.</summary>
static class PodiumLook
{
    const float Corner = 40, Line = 8;

    /// <summary>A block to stand on; its foot is hidden.</summary>
    public static Sprite Block(Tone tone) => Sprite.Draw($"podium {tone.Name}", (canvas, size) =>
    {
        using var box = Pen.Box(size.X, size.Y, Corner);
        canvas.Behind(box, Palette.Ink, 0, Line);
        canvas.Fill(box, new(tone.High, 0), new(tone.Middle, 0.35f), new(tone.Lip, 0.72f));
        canvas.Inside(box, Palette.White.WithAlpha(0.63f), 8);
    }, new Padding(Line));
}
