/*
 * Checks where LayoutGroup puts children and how ContentFitter sizes their parent. Changes are
 * made to a small tree and the results read after a frame, or at once after Layout.RebuildNow.
 * Children hang from the parent's top with their pivot at the lower left, so their Y is minus the
 * distance to their lower edge.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class LayoutTests : LoopTest
{
    [Fact]
    public void A_column_fits_its_content_and_follows_every_change()
    {
        var column = NewBox(NewCanvas(), 0, 0, 500, 10).Object;
        column.Add<LayoutGroup>(g => (g.Direction, g.Padding, g.Spacing) = (Direction.Vertical, new Padding(10), new Vector2(0, 5)));
        column.Add<ContentFitter>(f => f.Fits = Axes.Vertical);
        var first = NewBox(column, 0, 0, 100, 40).Transform;
        var second = NewBox(column, 0, 0, 100, 60).Transform;
        Loop.Step();
        // Padding, boxes and spacing: 10 + 40 + 5 + 60 + 10 = 125. The lower edges lie 50 and 115
        // below the top.
        Assert.Equal(125, column.Transform.Rect.Height);
        Assert.Equal((new Vector2(10, -50), new Vector2(10, -115)), (first.AnchoredPosition, second.AnchoredPosition));

        first.SetSize(Axis.Vertical, 80);
        Loop.Step();
        Assert.Equal(165, column.Transform.Rect.Height);
        first.Object.IsActive = false;
        Loop.Step();
        // A hidden child takes its spacing with it: 10 + 60 + 10 = 80.
        Assert.Equal(80, column.Transform.Rect.Height);
        var element = second.Object.Add<LayoutElement>();
        // This frame makes sure that the next change comes from the flag, not from adding the
        // element.
        Loop.Step();
        element.IgnoresLayout = true;
        Loop.Step();
        Assert.Equal(20, column.Transform.Rect.Height);
    }

    [Fact]
    public void A_row_shares_its_room_and_lays_out_at_once_when_asked()
    {
        var row = NewBox(NewCanvas(), 0, 0, 330, 100).Object;
        row.Add<LayoutGroup>(g => (g.SizesChildren, g.SharesRoom, g.Spacing) = (Axes.Both, Axes.Both, new Vector2(30, 0)));
        var wide = NewBox(row, 0, 0, 10, 10).Object;
        wide.Add<LayoutElement>(e => e.PreferredSize = new Vector2(100, -1));
        var narrow = NewBox(row, 0, 0, 10, 10).Object;
        narrow.Add<LayoutElement>(e => e.MinSize = new Vector2(40, -1));
        Layout.RebuildNow(row.Transform);
        // Of 330 - 30 = 300 units, 100 and 40 are claimed; the other 160 are shared equally, which
        // gives 180 and 120.
        Assert.Equal(new Vector2(180, 100), wide.Transform.Rect.Size);
        Assert.Equal(new Vector2(120, 100), narrow.Transform.Rect.Size);
        Assert.Equal(0, wide.Transform.AnchoredPosition.X);
        Assert.Equal(210, narrow.Transform.AnchoredPosition.X);
    }

    [Fact]
    public void A_grid_breaks_into_rows()
    {
        var grid = NewBox(NewCanvas(), 0, 0, 330, 500).Object;
        grid.Add<LayoutGroup>(g => (g.Direction, g.CellSize, g.Spacing, g.Alignment) = (Direction.Grid, new Vector2(100, 50), new Vector2(10), Alignment.UpperCenter));
        var cells = Enumerable.Range(0, 4).Select(_ => NewBox(grid, 0, 0, 1, 1).Transform).ToArray();
        Loop.Step();
        // Three cells and two gaps take 320 of 330, so each row starts at 5. The third cell is at
        // 5 + 2 x 110 = 225, and the fourth begins a new row below.
        Assert.Equal(new Vector2(225, -50), cells[2].AnchoredPosition);
        Assert.Equal(new Vector2(5, -110), cells[3].AnchoredPosition);
    }
}
