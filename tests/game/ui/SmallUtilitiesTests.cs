/*
 * Checks small helpers that have little to do with each other: restartable work, tolerant JSON
 * reading, local dates and the size of a scroll bar's handle. Only the last needs the scene and a
 * step of the loop, the others are plain calls.
 */
using Xunit;

namespace Game.Tests.Ui;

public class SmallUtilitiesTests : UiTest
{
    [Fact]
    public void Work_that_starts_anew_ends_the_former_and_still_obeys_the_outside()
    {
        using var outside = new CancellationTokenSource();
        var work = new Latest(outside.Token);
        var (first, second) = (work.Start(), work.Start());
        // The second Start cancels the token of the first. The second token stays linked to the
        // outside one, whose cancelling also ends IsRunning.
        Assert.Equal((true, false), (first.IsCancellationRequested, second.IsCancellationRequested));
        outside.Cancel();
        Assert.True(second.IsCancellationRequested);
        Assert.False(work.IsRunning);
    }

    /// <summary>
    /// Valid JSON of another shape fails just like cut-off text or null: the result is false and
    /// nothing is thrown.
    /// </summary>
    [Theory]
    [InlineData("[1,2]", true)]
    [InlineData("{\"a\":1}", false)]
    [InlineData("[1,", false)]
    [InlineData(null, false)]
    public void Broken_json_is_an_answer_not_an_error(string? json, bool readable) =>
        Assert.Equal(readable, SafeJsonSerializer.TryDeserialize<int[]>(json, out _));

    [Fact]
    public void Dates_are_the_players_own()
    {
        // Built from local time and formatted in local time, so the expected words hold in
        // whatever time zone the test runs.
        var noon = new DateTimeOffset(new DateTime(2026, 3, 5, 13, 7, 0, DateTimeKind.Local)).ToUnixTimeMilliseconds();
        Assert.Equal(("05/03/26", "13:07"), (noon.ToFormattedDate(), noon.ToFormattedTime("HH:mm")));
    }

    /// <summary>
    /// With 1000 of 2000 in view, the handle takes half of 0.5, which is 0.25, and runs from 0.75
    /// to 1 at the top. Content of 500 counts as wholly in view, giving 0.5 at the upper end even
    /// for position 0.
    /// </summary>
    [Theory]
    [InlineData(2000, 1, 0.75f, 1)]
    [InlineData(2000, 0, 0, 0.25f)]
    [InlineData(500, 0, 0.5f, 1)]
    public void A_scroll_bars_handle_is_half_as_long_as_the_part_in_view(float contentHeight, float position, float foot, float top)
    {
        var list = new SceneObject("List");
        list.Transform.SizeDelta = new(100, 1000);
        var view = list.Add<ScrollView>();
        view.Viewport = list.Transform;
        view.Content = new SceneObject("Content", list).Transform;
        view.Content.SizeDelta = new(100, contentHeight);
        var bar = new SceneObject("Bar", list).Add<ScrollBar>();
        (bar.View, bar.Handle) = (view, new SceneObject("Handle", bar.Object).Transform);
        bar.Object.Add<ScrollbarSizeScaler>();
        Scene.Add(list);
        view.Position = new(0, position);
        Loop.Step();
        Assert.Equal((foot, top), (bar.Handle.AnchorMin.Y, bar.Handle.AnchorMax.Y));
    }
}
