/*
 * Checks how APaginationHandler loads, renews and clears a list, through a subclass that plays the
 * server with a row of numbers. Numbers notes each request as page/limit, and its properties make
 * it fail, hold answers back or move its contents.
 */
using Xunit;

namespace Game.Tests.Profile;

public class PaginationTests
{
    /// <summary>
    /// The first load takes two pages of 10 as 1/20, so the next one is page 3. Of 25 items it
    /// brings the last five.
    /// </summary>
    [Theory]
    [InlineData(25, "1/20 3/10", 25)]
    [InlineData(20, "1/20", 20)]
    [InlineData(0, "1/20", 0)]
    public async Task A_list_grows_until_the_server_has_no_more(int onServer, string requests, int loaded)
    {
        var list = new Numbers(onServer);
        var told = 0;
        list.OnDataUpdated += () => told++;
        while (list.HasMoreData)
            await list.LoadNext(default);
        // A load after the end must send nothing; a further request would show in the list.
        await list.LoadNext(default);
        Assert.Equal((requests, told), (string.Join(' ', list.Requests), list.Requests.Count));
        Assert.Equal(Numbers.From(0, loaded), list.Data);
    }

    [Fact]
    public async Task What_is_there_stays_until_something_newer_takes_its_place_and_nothing_is_there_twice()
    {
        var list = new Numbers(50);
        await list.LoadNext(default);
        list.IsDown = true;
        await list.LoadNext(default);
        await list.LoadFirst(default);
        Assert.Equal((20, true, true), (list.Data.Count, list.HasFailed, list.HasMoreData));

        // Two more at the top move the rest on.
        (list.IsDown, list.First) = (false, -2);
        // The server now has -2 to 47, so page 3 brings 18 to 27. 18 and 19 are there already and
        // eight are added, which makes 0 to 27.
        await list.LoadNext(default);
        Assert.Equal(Numbers.From(0, 28), list.Data);
        Assert.False(list.HasFailed);
        await list.LoadFirst(default);
        Assert.Equal(Numbers.From(-2, 20), list.Data);
    }

    [Fact]
    public async Task Only_the_newest_load_counts_and_none_outlives_a_sign_out()
    {
        var list = new Numbers(50) { Gate = new() };
        var first = list.LoadNext(default);
        // A second load during the first returns at once; if it waited for the closed gate, the
        // test would hang here.
        await list.LoadNext(default);
        Assert.Single(list.Requests);

        list.Clear();
        var (late, gate) = (list.Gate, new TaskCompletionSource());
        list.Gate = gate;
        var second = list.LoadNext(default);
        // The first load still waits at the old gate. Its answer comes after Clear, so it may
        // neither fill the list nor end the fetching of the second.
        late.SetResult();
        await first;
        Assert.Empty(list.Data);
        Assert.True(list.IsFetching);
        gate.SetResult();
        await second;
        Assert.Equal(20, list.Data.Count);

        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => list.LoadNext(new CancellationToken(canceled: true)));
        Assert.Equal((20, false, true), (list.Data.Count, list.IsFetching, list.HasMoreData));
    }

    sealed class Numbers(int onServer) : APaginationHandler<string>(pageSize: 10, pagesAtStart: 2)
    {
        public List<string> Requests { get; } = [];

        public TaskCompletionSource? Gate { get; set; }

        public bool IsDown { get; set; }

        public int First { get; set; }

        public static IEnumerable<string> From(int first, int count) => Enumerable.Range(first, count).Select(number => $"{number}");

        protected override async Task<(IReadOnlyList<string> Items, int Total)?> RequestData(int page, int limit, CancellationToken token)
        {
            Requests.Add($"{page}/{limit}");
            if (Gate is not null)
                await Gate.Task;
            // Null stands for a failed request. Pages count from 1, so page 3 with a limit of 10
            // skips 20.
            return IsDown ? null : ([.. From(First, onServer).Skip((page - 1) * limit).Take(limit)], onServer);
        }
    }
}
