/*
 * Tests the choice, download, caching and fallback of pictures, with the test class itself as the
 * downloader. DownloadAsync notes each address and returns a task from File, which the test
 * completes when and how it likes. Start builds a new cache and image service, so quitting,
 * disposing the cache and starting again plays a restart of the app. The lists of asked and
 * cancelled addresses show what reached the downloader.
 */
using Game.Tests.Backend;
using Xunit;

namespace Game.Tests.Content;

public sealed class ImagesTests : IDisposable, ITextureDownloader
{
    /// <summary>
    /// Its size, 4 by 2, is how the tests recognise it in the sprites they get back.
    /// </summary>
    static readonly byte[] Picture = new Texture(4, 2).EncodePng();

    readonly TestClient client = new();
    readonly Dictionary<string, TaskCompletionSource<byte[]?>> files = [];
    readonly List<string> asked = [];
    readonly List<string> cancelled = [];

    public void Dispose() => client.Dispose();

    Task<byte[]?> ITextureDownloader.DownloadAsync(string url, CancellationToken token)
    {
        asked.Add(url);
        // Cancelling is only noted and does not complete the task, so whoever waits must be let go
        // by the image service itself.
        token.Register(() => cancelled.Add(url));
        return File(url).Task;
    }

    /// <summary>
    /// The screen's variant comes first, then the default, then the plain address. Arena has only a
    /// film and Unknown is not accepted as a screen of its own, so both begin with the default.
    /// </summary>
    [Theory]
    [InlineData("Shop", "shop | default | plain")]
    [InlineData("shop", "shop | default | plain")]
    [InlineData("Arena", "default | plain")]
    [InlineData("Unknown", "default | plain")]
    [InlineData(null, "default | plain")]
    public void Each_screen_gets_its_own_variant_first(string? screen, string candidates)
    {
        var resolver = new AssetUrlResolver(new PopupAssetKeyPostfixMapper());
        // The list holds what must be passed over: a film, a null, a second variant for the same
        // screen, and keys with an unknown or empty ending. The odd case of IMAGE/png and a
        // missing type must do no harm.
        var image = new RemoteImageModel("plain", [
            new() { Key = "cash_ARENA", Url = "film", MimeType = "video/mp4" },
            new() { Key = "cash_SHOP", Url = "shop", MimeType = "IMAGE/png" },
            null,
            new() { Key = "cash_shop", Url = "second shop" },
            new() { Key = "cash_default", Url = "default" },
            new() { Key = "cash_unknown", Url = "unknown" },
            new() { Key = "cash_", Url = "nameless" }]);
        Assert.Equal(candidates, string.Join(" | ", resolver.GetCandidateUrls(image, screen)));
        // Taking the first word works because no expected first address contains a space.
        Assert.Equal(candidates.Split(' ')[0], resolver.Resolve(image, screen));
        // The plain address is left out while a usable variant exists, and is the only one when
        // none does.
        Assert.Equal(["shop", "default"], resolver.GetAllUrls(image));
        Assert.Equal(["plain"], resolver.GetAllUrls(new RemoteImageModel("plain", [new() { Key = "cash_unknown", Url = "unknown" }])));
    }

    [Fact]
    public void The_order_of_variants_matters_only_where_it_changes_the_choice()
    {
        AssetDto shop = new() { Key = "a_SHOP", Url = "1" }, other = new() { Key = "b_SHOP", Url = "2" }, arena = new() { Key = "a_ARENA", Url = "3" };
        var image = new RemoteImageModel("plain", [shop, other, arena]);
        // Moving arena to the front leaves shop ahead of other, so the choice for that ending
        // stays the same. Swapping those two changes it.
        Assert.True(image.ContentEquals(new RemoteImageModel("plain", [arena, shop, other])));
        Assert.False(image.ContentEquals(new RemoteImageModel("plain", [other, shop, arena])));
        // The counts are equal and each entry here occurs in the image, yet other is missing, so a
        // one-sided comparison would not notice the difference.
        Assert.False(image.ContentEquals(new RemoteImageModel("plain", [shop, shop, arena])));
    }

    [Fact]
    public void A_picture_is_fetched_once_for_all_who_ask_and_kept_for_the_next_start()
    {
        var (cache, images) = Start();
        var sprites = TestClient.Run(async () =>
        {
            Assert.Null(images.GetSprite("a"));
            using var leaver = new CancellationTokenSource();
            // The one who leaves asks first, so the download begins with him and must still
            // survive his cancelling for the other two.
            var left = images.GetSpriteAsync("a", leaver.Token);
            var first = images.GetSpriteAsync("a");
            var second = images.GetSpriteAsync("a");
            leaver.Cancel();
            Assert.Null(await left);
            File("a").SetResult(Picture);
            return new[] { await first, await second, images.GetSprite("a") };
        });
        Assert.Equal(["a"], asked);
        Assert.True(sprites[0] is { Size: { X: 4, Y: 2 } } && sprites[0] == sprites[1] && sprites[0] == sprites[2]);

        // The cache has to be closed before the next one starts and reads what was kept.
        Application.Quit();
        cache.Dispose();
        Assert.NotNull(Start().Images.GetSprite("a"));
        // Still a single request after the restart, so the picture came from the kept file.
        Assert.Single(asked);
    }

    [Fact]
    public void A_download_that_nobody_waits_for_ends_and_a_failed_one_is_tried_again()
    {
        var (_, images) = Start();
        TestClient.Run(async () =>
        {
            using var leaver = new CancellationTokenSource();
            var left = images.GetSpriteAsync("a", leaver.Token);
            leaver.Cancel();
            Assert.Null(await left);
            // He was the only one waiting, so the token given to the downloader is cancelled too.
            Assert.Equal(["a"], cancelled);

            var failed = images.GetSpriteAsync("a");
            File("a").SetResult("no picture"u8.ToArray());
            Assert.Null(await failed);
            // A completion source takes one result only. Without clearing, the next request would
            // get the finished failure again and the second SetResult would throw.
            files.Clear();
            var last = images.GetSpriteAsync("a");
            File("a").SetResult(Picture);
            return await last;
        });
        Assert.Equal(["a", "a", "a"], asked);
        Assert.NotNull(images.GetSprite("a"));
    }

    [Fact]
    public void Pictures_nobody_has_looked_at_for_days_are_dropped_and_damaged_files_too()
    {
        var (cache, _) = Start();
        using var texture = new Texture(4, 2);
        cache.Store("old", new Sprite(texture), Picture);
        // At the quit the old picture is five days old and the new one two, so the limit must lie
        // between them.
        client.Clock.Now += TimeSpan.FromDays(3);
        cache.Store("new", new Sprite(texture), Picture);
        client.Clock.Now += TimeSpan.FromDays(2);
        Application.Quit();
        cache.Dispose();

        var file = Path.Combine(Application.DataFolder, "web_image_cache.bin");
        (cache, _) = Start();
        Assert.True(cache.Find("old") is null && cache.Find("new") is not null);
        cache.Dispose();

        // The full name is needed because the method File of this class hides the type.
        var whole = System.IO.File.ReadAllBytes(file);
        // One byte short, four bytes overwritten at an unchanged length, and a file of another
        // kind altogether. Each must count as an empty cache and be removed, not stop the start.
        foreach (var damaged in new[] { whole[..^1], [.. whole[..5], 255, 255, 255, 127, .. whole[9..]], "anything else"u8.ToArray() })
        {
            System.IO.File.WriteAllBytes(file, damaged);
            (cache, _) = Start();
            Assert.Null(cache.Find("new"));
            Assert.False(System.IO.File.Exists(file));
            cache.Dispose();
        }
    }

    [Fact]
    public void A_screen_always_has_something_to_show()
    {
        IIconsService icons = new IconsService(Start().Images, PictureDefaults.Load(), new AssetUrlResolver(new PopupAssetKeyPostfixMapper()));
        var image = new RemoteImageModel("plain", [new() { Key = "_SHOP", Url = "shop" }]);
        // Both answers are laid ready before anyone asks. The variant fails, so the plain address
        // must be tried second, as the order in asked shows.
        File("shop").SetResult(null);
        File("plain").SetResult(Picture);
        var shown = TestClient.Run(() => icons.GetSpriteAsync(image, "Shop", FallbackCategory.Gems));
        Assert.Equal((4, "shop plain"), (shown!.Size.X, string.Join(' ', asked)));

        // Without any address each category must still find a bundled picture, and the log must
        // not report one missing.
        foreach (var category in Enum.GetValues<FallbackCategory>())
            Assert.NotNull(icons.GetSprite(null as string, category));
        Assert.DoesNotContain(client.Log.Lines, line => line.Message.Contains("There is no picture"));
    }

    [Fact]
    public void Rewards_whose_pictures_are_not_known_at_the_start_have_them_after_the_sign_in()
    {
        // The first request for the rewards is refused and the second, after the sign-in, brings
        // the list.
        client.Line.Answers(422, "{}").Answers(200, """{"data":{"items":[{"code":"avatar-fox","iconPath":"fox"}],"total":1}}""");
        File("fox").SetResult(Picture);
        var icons = new RewardIconsService(new PublicResource(client.Factory), Start().Images, PictureDefaults.Load(), new AssetUrlResolver(new PopupAssetKeyPostfixMapper()), default);
        var fox = TestClient.Run(async () =>
        {
            icons.Initialise();
            // The refused request must be over before the sign-in is raised, or the two would run
            // into each other.
            await Wait.Until(() => client.Line is { Sent.Count: 1, Open: 0 });
            Mediator.Raise(new UserLoggedIn());
            // The picture is fetched before anybody asks for the icon, so the sign-in alone must
            // have set it off.
            await Wait.Until(() => asked.Count > 0);
            return await icons.GetIconForCodeAsync("avatar-fox", null, FallbackCategory.Avatar, default);
        });
        Assert.Equal(4, fox!.Size.X);
    }

    /// <summary>
    /// Whoever comes first, test or downloader, creates the entry, and the other gets the same one.
    /// An answer can therefore be set before or after the request.
    /// </summary>
    TaskCompletionSource<byte[]?> File(string url) => files.TryGetValue(url, out var file) ? file : files[url] = new();

    (PersistentImageCache Cache, IWebImagesService Images) Start()
    {
        var cache = new PersistentImageCache(client.Clock);
        return (cache, new WebImagesService(cache, this));
    }
}
