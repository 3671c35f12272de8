/*
 * Checks what the app tells the home screen widget at login, logout, a change of language and the
 * start of a match. A recording widget is registered in place of the bridge, and the tests raise
 * messages and read what it was given. The back end's history is either answered at once or held
 * back, to try both orders of arrival.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Platform;

public sealed class HomeWidgetTests : AppTest
{
    /// <summary>
    /// C# runs field initialisers before the base constructor, so the widget exists even if
    /// Configure is called from there.
    /// </summary>
    readonly Widget widget = new();

    [Fact]
    public void TheWidgetSpeaksThePlayersLanguageAndKnowsWhenHeLastPlayed()
    {
        App.BackEnd.Answers("GET /api/games/history", new { total = 1, items = new[] { new { playedAt = 1234567890123L } } });
        Mediator.Raise(new UserLoggedIn());
        Run(0.5f);
        Assert.Equal(1234567890123, widget.LastPlayedAt);
        Assert.Equal(2, widget.Reloads);

        var before = widget.Texts;
        StringDatabase.Instance.SelectedLocale = StringDatabase.Instance.AvailableLocales[1];
        Assert.NotEqual(before, widget.Texts);
        Assert.Equal(3, widget.Reloads);
        // The locale belongs to a shared instance, so it is put back for whatever runs next.
        StringDatabase.Instance.SelectedLocale = StringDatabase.Instance.AvailableLocales[0];

        Mediator.Raise(new UserLoggedOut());
        Assert.Null(widget.LastPlayedAt);
    }

    [Fact]
    public void AMatchThatStartsIsNewerThanAHistoryThatComesLate()
    {
        var history = App.BackEnd.Hangs("GET /api/games/history");
        Mediator.Raise(new UserLoggedIn());
        Run(0.1f);
        Mediator.Raise(new PlayerMatchStarted());
        var played = widget.LastPlayedAt;
        // An empty history would normally leave no time to show; arriving after the match began,
        // it must not wipe the newer one.
        history.SetResult(new { total = 0, items = Array.Empty<object>() });
        Run(1);
        Assert.InRange(played!.Value, DateTimeOffset.UtcNow.AddMinutes(-1).ToUnixTimeMilliseconds(), DateTimeOffset.UtcNow.AddMinutes(1).ToUnixTimeMilliseconds());
        Assert.Equal(played, widget.LastPlayedAt);
    }

    [Fact]
    public void AWidgetThatFailsKeepsNobodyFromSigningIn()
    {
        widget.IsBroken = true;
        var isHeard = false;
        Mediator.Subscribe<UserLoggedIn>(_ => isHeard = true);
        Mediator.Raise(new UserLoggedIn());
        Assert.True(isHeard);
    }

    protected override void Configure(ContainerBuilder builder) => builder.RegisterInstance<IHomeWidgetBridge>(widget);

    sealed class Widget : IHomeWidgetBridge
    {
        public bool IsBroken { get; set; }
        public long? LastPlayedAt { get; private set; }
        public HomeWidgetTexts? Texts { get; private set; }
        public int Reloads { get; private set; }

        public void SetLastPlayedAt(long utcMilliseconds) => LastPlayedAt = utcMilliseconds;

        public void ClearLastPlayedAt() => LastPlayedAt = null;

        /// <summary>
        /// When broken it throws before the assignment, so Texts keeps its earlier value.
        /// </summary>
        public void SetTexts(HomeWidgetTexts texts) => Texts = IsBroken ? throw new InvalidOperationException("No widget") : texts;

        public void Reload() => Reloads++;
    }
}
