/*
 * Checks how sprites, textures and materials end up as pixels. A test builds a canvas through the
 * helpers of LoopTest, hands an image its picture, steps the loop so that the stage draws, and
 * then reads Stage.Picture or the texture itself. The window shows canvas units at half size, so a
 * box of 100 units at the bottom covers 50 pixels, rows 1030 to 1079 counted from the top.
 */
using System.Numerics;
using SkiaSharp;
using Xunit;

namespace Engine.Tests;

public class PictureTests : LoopTest
{
    [Fact]
    public void A_drawing_is_made_once_for_each_size_and_again_only_when_growth_has_ended()
    {
        var made = 0;
        var sprite = Sprite.Draw("counted", (canvas, size) =>
        {
            // Counts the real drawings: three images of one size share a single result, and a move
            // alone needs no new one.
            made++;
            canvas.Clear(SKColors.Red);
        });
        var canvas = NewCanvas();
        var images = new[] { NewImage(canvas, 0), NewImage(canvas, 200), NewImage(canvas, 400) };
        foreach (var image in images)
            image.Sprite = sprite;
        Loop.Step();
        images[1].Transform.AnchoredPosition += new Vector2(31, 7);
        Loop.Step();
        Assert.Equal(1, made);
        // The scale climbs from 1.05 to 1.95 over 19 frames. Drawing anew for each of these sizes
        // would be costly, so the old picture is stretched meanwhile and the count stays at 1.
        for (var i = 1; i < 20; i++)
        {
            images[2].Transform.LocalScale = new Vector3(1 + i * 0.05f, 1 + i * 0.05f, 1);
            Loop.Step();
        }

        Assert.Equal(1, made);
        // Two frames without a change of scale let the growth count as ended. The sprite is then
        // made once more at its final size, and the stage comes to rest.
        Loop.Step();
        Loop.Step();
        Assert.Equal(2, made);
        Assert.False(Stage.HasChanged);
    }

    [Fact]
    public void Whoever_shows_a_texture_sees_what_is_written_into_it()
    {
        using var texture = new Texture(2, 1);
        NewImage(NewCanvas(), 0).Texture = texture;
        // The bytes of a pixel run blue, green, red, alpha: 0, 0, 255, 255 is red on the left, and
        // 255, 0, 0, 255 is blue on the right.
        texture.Write([0, 0, 255, 255, 255, 0, 0, 255]);
        Loop.Step();
        Assert.Equal((SKColors.Red, SKColors.Blue), (Stage.Picture.GetPixel(5, 1070), Stage.Picture.GetPixel(45, 1070)));
        texture.WritePixels([new Color32(0, 255, 0), new Color32(0, 255, 0, 0)]);
        Loop.Step();
        Assert.Equal((SKColors.Lime, SKColors.Black), (Stage.Picture.GetPixel(5, 1070), Stage.Picture.GetPixel(45, 1070)));
        // A pixel with alpha 0 loses its colour: green goes in and (0, 0, 0, 0) comes back.
        Assert.Equal([new Color32(0, 255, 0), new Color32(0, 0, 0, 0)], texture.ReadPixels());
        Assert.Equal(texture.ReadPixels(), Texture.Decode(texture.EncodePng())!.ReadPixels());
        Assert.Null(Texture.Decode([1, 2, 3]));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(4000, false)]
    public void A_picture_that_would_take_too_much_memory_is_not_made(int height, bool expected)
    {
        // The limit must lie between 4001 x 1 and 4001 x 4000, which is 16,004,000 pixels. Decode
        // answers null beyond it, and using accepts null.
        using var bitmap = new SKBitmap(4001, height, SKColorType.Gray8, SKAlphaType.Opaque);
        using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        using var texture = Texture.Decode(file.ToArray());
        Assert.Equal(expected, texture is not null);
    }

    [Fact]
    public void A_brush_wipes_its_stroke_and_tells_how_much_of_the_picture_went()
    {
        using var texture = new Texture(100, 60);
        // Nothing is drawn in the left half.
        texture.WritePixels([.. Enumerable.Range(0, 100 * 60).Select(i => new Color32(255, 0, 0, i % 100 < 50 ? (byte)0 : (byte)255))]);
        Assert.Equal(3000, texture.CountVisible());
        // The band covers x 50 to 70 and y 10 to 30, so 400 pixels, and the half circle adds about
        // 157, together 557. What the stroke passes in the transparent left half is not counted.
        var gone = texture.Wipe(new Vector2(20, 20), new Vector2(70, 20), 10);
        // A band of 20 x 20 and half of the round end.
        Assert.InRange(gone, 540, 575);
        Assert.Equal(3000 - gone, texture.CountVisible());
        var pixels = texture.ReadPixels();
        // Row 12 lies 8 from the line and is wiped, row 32 lies 12 from it and stays.
        Assert.Equal((0, 0, 255), (pixels[20 * 100 + 60].A, pixels[12 * 100 + 70].A, pixels[32 * 100 + 60].A));

        // A stroke without length leaves a dot. In the corner a quarter of it hits the picture,
        // about 79 pixels, and a stroke wholly outside takes nothing.
        Assert.InRange(texture.Wipe(new Vector2(99, 59), new Vector2(99, 59), 10), 70, 100);
        Assert.Equal(0, texture.Wipe(new Vector2(300, 20), new Vector2(400, 20), 10));
    }

    [Fact]
    public void A_large_picture_shown_small_mixes_its_pixels_instead_of_picking_some()
    {
        // Every eighth column is white.
        using var texture = new Texture(400, 400);
        texture.WritePixels([.. Enumerable.Range(0, 400 * 400).Select(i => i % 8 == 0 ? new Color32(255, 255, 255) : new Color32(0, 0, 0))]);
        NewImage(NewCanvas(), 0).Sprite = new Sprite(texture);
        Loop.Step();
        // 400 columns shrink to 50 pixels, so one pixel covers eight columns of which one is
        // white: 255 / 8 is about 32. Picking single columns would give 0 or 255 instead.
        Assert.All(Enumerable.Range(5, 30), x => Assert.InRange(Stage.Picture.GetPixel(x, 1060).Red, 20, 45));
    }

    [Fact]
    public void Borders_keep_their_size_while_the_middle_is_stretched()
    {
        var framed = Sprite.Draw("framed", 30, 30, new Border(10), canvas =>
        {
            canvas.Clear(SKColors.Red);
            using var middle = new SKPaint { Color = SKColors.Blue };
            canvas.DrawRect(10, 10, 10, 10, middle);
        });
        var image = NewImage(NewCanvas(), 0);
        image.Transform.SizeDelta = new Vector2(200, 100);
        image.Sprite = framed;
        Loop.Step();
        // The image covers 100 x 50 pixels and its border of 10 units takes 5 of them. Red
        // therefore ends at x 5, and at the bottom it begins again at row 1075, between the rows
        // 1073 and 1076 tested here.
        Assert.Equal(SKColors.Red, Stage.Picture.GetPixel(4, 1055));
        Assert.Equal(SKColors.Blue, Stage.Picture.GetPixel(6, 1055));
        Assert.Equal(SKColors.Blue, Stage.Picture.GetPixel(93, 1073));
        Assert.Equal(SKColors.Red, Stage.Picture.GetPixel(93, 1076));
    }

    [Fact]
    public void A_material_draws_one_texture_through_its_shader_into_another()
    {
        // Half black, half white.
        using var source = new Texture(8, 8);
        source.WritePixels([.. Enumerable.Range(0, 64).Select(i => i % 8 < 4 ? new Color32(0, 0, 0) : new Color32(255, 255, 255))]);
        using var target = new Texture(8, 8);
        var blur = new Material("Hidden/Game/BackdropBlur");
        blur.Set("_Offset", 1);
        target.DrawFrom(source, blur);
        // The values fit a mean of the neighbours one column to either side: column 3 sees 0 and
        // 255, which rounds to 128. Columns 0 and 7 stay pure, so reading past the edge must
        // repeat the edge.
        Assert.Equal([0, 0, 0, 128, 128, 255, 255, 255], target.ReadPixels()[..8].Select(pixel => (int)pixel.R));
        Assert.False(Material.Exists("Nothing"));
    }

    [Fact]
    public void A_band_of_light_crosses_a_sprite_and_nothing_beside_it()
    {
        var image = NewImage(NewCanvas(), 100);
        using var grey = new SKPaint { Color = new SKColor(100, 100, 100) };
        image.Sprite = Sprite.Draw("grey left half", (canvas, size) => canvas.DrawRect(0, 0, size.X / 2, size.Y, grey));
        image.Shine = 0.5f;
        Loop.Step();
        // The sprite covers x 50 to 100 and is grey up to 75. At 0.5 the band lies around the
        // middle, so 72 brightens, 52 is out of its reach, and 78 stays black because the sprite
        // is transparent there.
        Assert.InRange(Stage.Picture.GetPixel(72, 1055).Red, 130, 200);
        Assert.Equal(100, Stage.Picture.GetPixel(52, 1055).Red);
        Assert.Equal(SKColors.Black, Stage.Picture.GetPixel(78, 1055));
    }

    static Image NewImage(SceneObject parent, float x)
    {
        var place = NewBox(parent, x, 0, 100, 100, "Image").Object;
        // The helper's box would paint and count as a graphic of its own, so it makes way for the
        // image on the same object.
        place.Get<Box>()!.Remove();
        return place.Add<Image>();
    }
}
