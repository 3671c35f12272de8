/*
 * Changes opacity in one call, through the colour of a Graphic or directly on a CanvasGroup.
 */
namespace SorvelLib.Extensions;

public static class ImageExtensions
{
    public static void SetAlpha(this Graphic graphic, float alpha) => graphic.Color = graphic.Color.WithAlpha(alpha);

    public static void SetAlpha(this CanvasGroup group, float alpha) => group.Alpha = alpha;
}
