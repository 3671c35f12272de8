/*
 * Attaches a scroll view to the paging logic and draws the dots that show which card is in the
 * middle. Initialize calls FillDots when the number of cards changes and then ShowCurrent, which
 * Choose calls again whenever Current moves.
 */
namespace Game.MainMenu.Arena;

public sealed partial class ScrollIndicator
{
    const float DotSize = 22, ActiveWidth = 62, Gap = 14, TouchHeight = 92, Room = 1000;

    static readonly Color inactive = Palette.White.WithAlpha(0.38f);

    /// <summary>
    /// The index is the number of the card; empty when there are fewer than two cards.
    /// </summary>
    readonly List<(Button Touch, Image Dot)> dots = [];
    LayoutGroup dotsContainer = null!;

    /// <summary>Gives an object a scroll view that turns pages.</summary>
    public static ScrollIndicator Create(SceneObject row, LayoutGroup dots)
    {
        var indicator = row.Add<ScrollIndicator>();
        indicator.dotsContainer = dots;
        indicator.scroll = row.Add<ScrollView>();
        indicator.scroll.Changed += indicator.Moved;
        indicator.scroll.DragEnded += indicator.Settle;
        return indicator;
    }

    void FillDots()
    {
        foreach (var (touch, _) in dots)
            touch.Object.Destroy();
        dots.Clear();
        for (var i = 0; i < count && count > 1; i++)
        {
            // A copy for each round: the lambda would otherwise share the loop variable, and each
            // dot would scroll to its final value.
            var card = i;
            var touch = Build.Box(dotsContainer.Object, Boxes.Flat(Color.Clear), "Dot").Object.Add<Button>().Sized(DotSize + Gap, TouchHeight);
            touch.Clicked += () => ScrollTo(card);
            dots.Add((touch, Build.Box(touch.Object, Boxes.Flat(Palette.White), "Dot").At(0, 0, DotSize, DotSize, Alignment.MiddleCenter)));
        }

        // Very many dots come closer together.
        var scale = Math.Min(1, Room / (count * (DotSize + Gap) + ActiveWidth - DotSize));
        // 26 dots take 976 and keep scale 1; 27 take 1012 and shrink to about 0.99.
        dotsContainer.Transform.LocalScale = new(scale, scale, 1);
    }

    void ShowCurrent(bool instant)
    {
        // Taken from the dots as they look now, so a turn in the middle of a tween goes on from
        // there without a jump.
        var before = dots.ConvertAll(dot => (Width: dot.Dot.Transform.Rect.Width, dot.Dot.Color));
        // Two tweens at once would write different sizes to the same dots.
        Tween.StopAll(dotsContainer);
        Tween.Run(0, 1, instant ? 0 : 0.25f, t =>
        {
            foreach (var (i, (touch, dot)) in dots.Index())
            {
                var (width, color) = i == Current ? (ActiveWidth, Palette.Gold) : (DotSize, inactive);
                dot.Transform.SetSize(Axis.Horizontal, float.Lerp(before[i].Width, width, t));
                dot.Color = Color.Lerp(before[i].Color, color, t);
                touch.Transform.SetSize(Axis.Horizontal, dot.Transform.Rect.Width + Gap);
            }
        }, new TweenOptions { Target = dotsContainer, Ease = Ease.OutCubic, RealTime = true });
    }
}
