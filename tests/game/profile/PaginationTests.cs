using Xunit;

namespace Game.Tests.Profile;

public class PaginationTests
{
    [Theory]
    [InlineData(25, "1/20 3/10", 25)]
    [InlineData(20, "1/20", 20)]
    [InlineData(0, "1/20", 0)]
    public async Task A_list_grows_until_the_server_has_no_more(int onServer, string requests, int loaded)
    {
        var list = new Numbers(onServer);
        var told = 0;
        list.OnDataUpdated += _ => told++;
        while (list.HasMoreData)
            await list.LoadNext(default);
        await list.LoadNext(default);
        Assert.Equal((requests, told), (string.Join(' ', list.Requests), list.Requests.Count));
        Assert.Equal(Enumerable.Range(0, loaded), list.Data);
    }

    [Fact]
    public async Task A_load_under_way_is_the_only_one_and_none_outlives_a_reset_or_its_own_end()
    {
        var list = new Numbers(50) { Gate = new() };
        var first = list.LoadNext(default);
        await list.LoadNext(default);
        Assert.Single(list.Requests);

        list.Reset();
        var (late, gate) = (list.Gate, new TaskCompletionSource());
        list.Gate = gate;
        var second = list.LoadNext(default);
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

    sealed class Numbers(int onServer) : APaginationHandler<int>(pageSize: 10, pagesAtStart: 2)
    {
        public List<string> Requests { get; } = [];

        public TaskCompletionSource? Gate { get; set; }

        protected override async Task<(IReadOnlyList<int> Items, int Total)> RequestData(int page, int limit, CancellationToken token)
        {
            Requests.Add($"{page}/{limit}");
            if (Gate is not null)
                await Gate.Task;
            return ([.. Enumerable.Range(0, onServer).Skip((page - 1) * limit).Take(limit)], onServer);
        }
    }
}
