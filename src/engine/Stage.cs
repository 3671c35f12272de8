/*
 * Paints a tree of scene objects into one bitmap and repaints as little of it as it can. Touch
 * raises a counter; List, Draw and Hit compare it with the count they last worked from and do
 * nothing twice. Draw runs in a fixed order: List flattens the canvases into items, back to front,
 * FindChanges compares each item with what its graphic keeps in Last and gathers changed
 * rectangles in places, and Paint redraws each of these. Hit walks the same items from the end. A
 * value that decides what is seen must therefore reach Touch, or the old picture stays.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// What the canvases show, in order of drawing. Keeps the last picture and draws only where something changed;
/// the same list answers which graphic a touch meets.
/// </summary>
static class Stage
{
    /// <summary>More separate changed places than this are drawn as one.</summary>
    const int MostPlaces = 6;

    static readonly List<Item> items = [];
    /// <summary>
    /// Draw hands out this very list, so a caller has to read it before the next Draw clears or
    /// extends it.
    /// </summary>
    static readonly List<SKRectI> places = [];
    /// <summary>
    /// The graphics of the last drawing. Kept apart from items because Hit may rebuild those
    /// between two drawings, and FindChanges must still learn which graphics have gone.
    /// </summary>
    static readonly List<Graphic> shown = [];
    static SKBitmap? picture;
    static SKCanvas? pen;
    /// <summary>
    /// Since changes starts ahead of listedAt and drawnAt, the first Draw or Hit builds the list
    /// without any Touch.
    /// </summary>
    static int changes = 1, listedAt, drawnAt, round;
    static bool wasCapture;

    /// <summary>Where a graphic was drawn last, to know what a change uncovers.</summary>
    internal record struct Drawn(int Round, int Index, int Version, SKMatrix Matrix, Vector2 Size, Color Color, Clip? Clip, SKRectI Bounds);

    /// <summary>A rectangle, with round corners or not, outside of which nothing below it shows.</summary>
    internal sealed record Clip(SKMatrix Matrix, Vector2 Size, float Corner, Clip? Outer)
    {
        /// <summary>Of a mask's picture: it is seldom looked at, only through.</summary>
        const float Detail = 0.5f;

        /// <summary>What lies inside shows as far as this is opaque; none shows all of it.</summary>
        public Sprite? Soft { get; init; }

        /// <summary>
        /// Cut down by the outer clip's bounds, so nested clips only get smaller; default when
        /// nothing is left.
        /// </summary>
        public SKRectI Bounds { get; } = Round(Matrix.MapRect(SKRect.Create(Size.X, Size.Y)), Outer?.Bounds);
        public SKMatrix Inverse { get; } = Matrix.TryInvert(out var inverse) ? inverse : SKMatrix.CreateScale(0, 0);

        public bool Contains(Vector2 pixel)
        {
            // Back from window pixels to the mask's own units, where a turned mask is a plain
            // rectangle again. Corner and Soft play no part in this test.
            var p = Inverse.MapPoint(pixel.X, pixel.Y);
            return p.X >= 0 && p.Y >= 0 && p.X < Size.X && p.Y < Size.Y && (Outer?.Contains(pixel) ?? true);
        }

        /// <param name="bounds">Window pixels that what is drawn next may touch.</param>
        public void Apply(SKCanvas canvas, SKRectI bounds)
        {
            // Outermost first. Skia fixes a clip with the matrix in force when it is set, so each
            // clip may set its own matrix without moving those before it.
            Outer?.Apply(canvas, bounds);
            canvas.SetMatrix(Matrix);
            if (Corner > 0)
                canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(Size.X, Size.Y), Corner), SKClipOperation.Intersect, true);
            else
                canvas.ClipRect(SKRect.Create(Size.X, Size.Y), SKClipOperation.Intersect, !IsUpright(Matrix));
            if (!Thins(bounds))
                return;
            // The bounds are window pixels, so the matrix must be reset before they size the
            // layer. The layer keeps what follows apart from the picture beneath, which Finish
            // would otherwise thin out too.
            canvas.ResetMatrix();
            canvas.SaveLayer(bounds, null);
        }

        /// <summary>Thins out what has been drawn since <see cref="Apply"/>.</summary>
        public void Finish(SKCanvas canvas, SKRectI bounds)
        {
            // Must get the same bounds as Apply: Thins then answers alike, and each layer that was
            // opened is closed once. Clips finish from the inside out, the reverse of Apply.
            if (Thins(bounds))
            {
                var whole = SKRect.Create(Size.X, Size.Y);
                var picture = PictureCache.Get(new(Soft!, Soft!.Version, Size, new(Detail, 0, 0, Detail)), whole, c => Soft.Paint(c, Size));
                // DstIn keeps what the layer holds, multiplied by the opacity of the mask's
                // picture; Restore then lays the result onto what is below.
                using var thinning = new SKPaint { BlendMode = SKBlendMode.DstIn };
                canvas.SetMatrix(Matrix);
                canvas.DrawImage(picture.Image, whole, Texture.Smooth, thinning);
                canvas.Restore();
            }

            Outer?.Finish(canvas, bounds);
        }

        // Not what lies between the picture's borders, give or take a pixel: most of a long list.
        bool Thins(SKRectI bounds)
        {
            if (Soft is null)
                return false;
            var (left, top, right, bottom) = Soft.Border;
            // The middle between the borders counts as fully opaque, so a graphic inside it needs
            // no costly layer. With a height of 600 and borders of 40 at top and bottom, unscaled,
            // rows from 39 to 561 are clear: bounds from 100 to 160 skip the layer, 20 to 80 need
            // it. The extra pixel matches the one that Round adds. Without borders there is no
            // known clear middle, so the mask applies everywhere.
            var clear = Matrix.MapRect(new SKRect(left, top, Size.X - right, Size.Y - bottom));
            clear.Inflate(1, 1);
            return Soft.Border == default || !clear.Contains(bounds);
        }
    }

    readonly record struct Item(Graphic Graphic, SKMatrix Matrix, Vector2 Size, float Alpha, bool TakesTouches, Clip? Clip);

    /// <summary>The last picture, upright, four bytes a pixel: blue, green, red, unused.</summary>
    public static SKBitmap Picture => picture ?? throw new InvalidOperationException("Nothing has been drawn yet.");

    /// <summary>Something was touched since the last picture.</summary>
    public static bool HasChanged => drawnAt != changes;

    /// <summary>Something that is seen or touched may have changed.</summary>
    public static void Touch() => changes++;

    /// <summary>Changes a value that decides what is seen or touched.</summary>
    public static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Touch();
    }

    /// <summary>Brings the picture up to date. Gives the places that changed: none while everything rests.</summary>
    /// <param name="isCapture">The window does not see these places yet: the next drawing gives them again.</param>
    public static IReadOnlyList<SKRectI> Draw(bool isCapture = false)
    {
        // Places found by a capture survive into the next Draw, which returns them even if nothing
        // has changed since; the Draw after that clears them.
        if (!wasCapture)
            places.Clear();
        wasCapture = isCapture;
        if (drawnAt == changes && picture is not null)
            return places;
        List();
        // Noted before the painting, so that a Touch made while graphics paint leads to another
        // drawing instead of being lost.
        drawnAt = changes;
        FindChanges();
        if (places.Count == 0)
            return places;
        foreach (var place in places)
            Paint(place);
        return places;
    }

    /// <summary>The uppermost graphic under a window pixel that takes the touch.</summary>
    public static Graphic? Hit(Vector2 screen)
    {
        // Works from the present state, not from the last picture, so a touch meets what has
        // changed since the last drawing.
        List();
        // Screen positions count y upwards, pixels downwards: at a height of 1080, y 100 becomes
        // 980.
        var pixel = screen with { Y = Application.ScreenSize.Y - screen.Y };
        for (var i = items.Count - 1; i >= 0; i--)
        {
            var (graphic, _, _, _, takesTouches, clip) = items[i];
            // A graphic that refuses is passed over, and the touch falls through to the next one
            // below it.
            if (!takesTouches || !graphic.TakesTouches || clip is not null && !clip.Contains(pixel))
                continue;
            var point = graphic.Transform.FromScreen(screen);
            if (graphic.Transform.Rect.Contains(point) && graphic.TakesTouchAt(point) && FiltersAgree(graphic.Object, screen))
                return graphic;
        }

        return null;
    }

    public static void Reset()
    {
        foreach (var graphic in shown)
            graphic.Last = default;
        items.Clear();
        shown.Clear();
        picture?.Dispose();
        pen?.Dispose();
        (picture, pen) = (null, null);
        PictureCache.Reset();
        Sprite.Reset();
        // Without this, Hit would take the emptied items for the current list.
        Touch();
    }

    static bool FiltersAgree(SceneObject? at, Vector2 screen)
    {
        // Goes from the graphic's object up to the root; one running filter that refuses, on any
        // of them, is enough.
        for (; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
                if (component is ITouchFilter filter && component.IsRunning && !filter.IsRaycastLocationValid(screen))
                    return false;
        }

        return true;
    }

    // ---- the list -----------------------------------------------------------------------------

    static void List()
    {
        if (listedAt == changes)
            return;
        listedAt = changes;
        items.Clear();
        var canvases = new List<(int Order, SceneObject Object, float Alpha, bool Touches, Clip? Clip)>();
        var ranges = new List<(int Order, int Start, int Count)>();
        foreach (var scene in Scene.Loaded)
            foreach (var root in scene.Roots)
                FindCanvases(root);
        for (var i = 0; i < canvases.Count; i++) // grows while canvases inside others are found
        {
            var (_, from, alpha, touches, clip) = canvases[i];
            var start = items.Count;
            Visit(from, alpha, touches, clip, from);
            ranges.Add((canvases[i].Order, start, items.Count - start));
        }

        // Equal orders keep the order of the scene.
        var sorted = ranges.OrderBy(r => r.Order).SelectMany(r => items.GetRange(r.Start, r.Count)).ToList();
        items.Clear();
        items.AddRange(sorted);

        void FindCanvases(SceneObject at)
        {
            if (!at.IsActiveInScene)
                return;
            // Stops at the first running canvas on each branch. Canvases inside it are left to
            // Visit, which knows the alpha, touches and clip they inherit.
            if (at.Canvas is { IsRunning: true } canvas)
                canvases.Add((canvas.Order, at, 1, true, null));
            else
                foreach (var child in at.Transform.Children)
                    FindCanvases(child.Object);
        }

        void Visit(SceneObject at, float alpha, bool touches, Clip? clip, SceneObject top)
        {
            if (!at.IsActiveInScene)
                return;
            // The check against top keeps a canvas from queuing itself again when its own turn
            // comes, which would never end. A nested canvas that does not override its order is
            // drawn in place, like any other object.
            if (at != top && at.Canvas is { IsRunning: true, OverridesOrder: true } own)
            {
                canvases.Add((own.Order, at, alpha, touches, clip));
                return;
            }

            if (at.Group is { IsRunning: true } group)
            {
                // Groups multiply: 0.5 inside 0.5 gives 0.25. Touches blocked by one group stay
                // blocked for all below it.
                alpha *= group.Alpha;
                touches &= group.BlocksTouches;
            }

            // Added before the children, so they are drawn over it, and before the masks below are
            // read, so an object's own mask clips its children but not itself.
            if (at.Graphic is { IsRunning: true, Culled: false } graphic)
                items.Add(new Item(graphic, ToPixels(at.Transform), at.Transform.Rect.Size, alpha, touches, clip));
            if (at.Mask is { IsRunning: true } mask)
                clip = new Clip(ToPixels(at.Transform), at.Transform.Rect.Size, mask.Corner, clip);
            // Takes the place and size of the mask's image, which may be another object, and nests
            // inside the plain mask if there is one.
            if (at.AlphaMask is { IsRunning: true, MaskImage: { Sprite: { } soft } source })
                clip = new Clip(ToPixels(source.Transform), source.Transform.Rect.Size, 0, clip) { Soft = soft };
            foreach (var child in at.Transform.Children)
                Visit(child.Object, alpha, touches, clip, top);
        }
    }

    // From units, upper left corner first, to window pixels, y downwards.
    static SKMatrix ToPixels(RectTransform rect)
    {
        var w = rect.World;
        var r = rect.Rect;
        var corner = Vector2.Transform(new Vector2(r.XMin, r.YMax), w);
        // Local y runs downwards here and world y upwards, so M22 is turned twice and keeps its
        // sign, while M21 and M12 are turned once. At height 1080, scale 2 and a corner at (100,
        // 980), the point (10, 20) lands on pixel (120, 140).
        return new SKMatrix(w.M11, -w.M21, corner.X, -w.M12, w.M22, Application.ScreenSize.Y - corner.Y, 0, 0, 1);
    }

    // ---- changes ------------------------------------------------------------------------------

    static void FindChanges()
    {
        var screen = Application.ScreenSize;
        var whole = new SKRectI(0, 0, (int)screen.X, (int)screen.Y);
        if (picture is null || picture.Width != whole.Width || picture.Height != whole.Height)
        {
            pen?.Dispose();
            picture?.Dispose();
            picture = new SKBitmap(new SKImageInfo(whole.Width, whole.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
            pen = new SKCanvas(picture);
            places.Add(whole);
        }

        round++;
        var highest = -1;
        for (var i = 0; i < items.Count; i++)
        {
            var (graphic, matrix, size, alpha, _, clip) = items[i];
            ref var last = ref graphic.Last;
            var color = graphic.ColorFor(alpha);
            // A graphic that missed a drawing counts as new; its old place was added when it left.
            var wasShown = last.Round == round - 1;
            // Finds changes of order. If A, B, C become C, A, B, then C sets highest to 2, and A
            // and B, last at 0 and 1, count as moved. A mere removal leaves the indexes rising, so
            // nothing is redrawn for it but the gap.
            var moved = wasShown && last.Index < highest;
            if (wasShown)
                highest = Math.Max(highest, last.Index);
            // Clips are made anew with each list, but as records they compare by value, outer ones
            // included.
            if (wasShown && !moved && last.Version == graphic.Version && last.Matrix == matrix && last.Size == size && last.Color == color && last.Clip == clip)
            {
                // An unchanged graphic needs the new round too, or the loop over shown would take
                // it for gone.
                last.Round = round;
                last.Index = i;
                continue;
            }

            var reach = graphic.Reach;
            var bounds = color.A <= 0 ? default : Round(matrix.MapRect(new SKRect(-reach.Left, -reach.Top, size.X + reach.Right, size.Y + reach.Bottom)), clip?.Bounds ?? whole);
            // Both places count: the old one to uncover what was behind, the new one to show the
            // graphic there.
            if (wasShown)
                Add(last.Bounds);
            Add(bounds);
            last = new Drawn(round, i, graphic.Version, matrix, size, color, clip, bounds);
        }

        foreach (var graphic in shown)
            if (graphic.Last.Round != round)
                Add(graphic.Last.Bounds);
        shown.Clear();
        foreach (var item in items)
            shown.Add(item.Graphic);

        void Add(SKRectI place)
        {
            place.Intersect(whole);
            if (place.IsEmpty || place.Width <= 0 || place.Height <= 0)
                return;
            for (var i = 0; i < places.Count; i++)
            {
                var united = SKRectI.Union(places[i], place);
                // Joins two places when one rectangle costs no more than both. Squares of 100 that
                // are 50 apart unite to 15000 against 20000 and join; 300 apart they would make
                // 40000 and stay separate. Once the list is full, the first entry is joined
                // regardless.
                if (Area(united) > Area(places[i]) + Area(place) && places.Count < MostPlaces)
                    continue;
                // The united rectangle may now meet others, so it is added afresh. Each turn takes
                // one entry out first, so this ends.
                places.RemoveAt(i);
                Add(united);
                return;
            }

            places.Add(place);
        }

        static long Area(SKRectI r) => (long)r.Width * r.Height;
    }

    static void Paint(SKRectI place)
    {
        var canvas = pen!;
        // Looks from the top for an item that hides the whole place; nothing beneath it needs
        // painting. With none, the place is cleared to black.
        var first = items.Count - 1;
        while (first >= 0 && !Covers(first))
            first--;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(place);
        if (first < 0)
            canvas.Clear(SKColors.Black);
        for (var i = Math.Max(first, 0); i < items.Count; i++)
        {
            var graphic = items[i].Graphic;
            if (graphic.Last.Color.A <= 0 || !graphic.Last.Bounds.IntersectsWith(place))
                continue;
            var saved = canvas.Save();
            items[i].Clip?.Apply(canvas, graphic.Last.Bounds);
            // A second save, so that the graphic's matrix and clips can be undone without closing
            // the layers that Finish still needs.
            var clipped = canvas.Save();
            canvas.SetMatrix(items[i].Matrix);
            graphic.Paint(canvas, graphic.Last.Color);
            canvas.RestoreToCount(clipped);
            items[i].Clip?.Finish(canvas, graphic.Last.Bounds);
            canvas.RestoreToCount(saved);
        }

        canvas.Restore();

        bool Covers(int i)
        {
            var (graphic, matrix, size, _, _, clip) = items[i];
            // For a turned rectangle MapRect gives the box around it, whose corners the graphic
            // does not fill, so only upright ones may count as covering.
            if (clip is not null || !graphic.IsOpaque || graphic.Last.Color.A < 1 || !IsUpright(matrix))
                return false;
            var r = matrix.MapRect(SKRect.Create(size.X, size.Y));
            return r.Left <= place.Left && r.Top <= place.Top && r.Right >= place.Right && r.Bottom >= place.Bottom;
        }
    }

    static bool IsUpright(SKMatrix matrix) => matrix.SkewX == 0 && matrix.SkewY == 0;

    static SKRectI Round(SKRect rect, SKRectI? within)
    {
        // Outwards to whole pixels and one further: 10.2 to 20.5 becomes 9 to 22.
        var r = new SKRectI((int)MathF.Floor(rect.Left) - 1, (int)MathF.Floor(rect.Top) - 1, (int)MathF.Ceiling(rect.Right) + 1, (int)MathF.Ceiling(rect.Bottom) + 1);
        if (within is not { } limits)
            return r;
        r = SKRectI.Intersect(r, limits);
        return r.Width <= 0 || r.Height <= 0 ? default : r;
    }
}
