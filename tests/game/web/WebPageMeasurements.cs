using System.Diagnostics;
using Autofac;
using Game.Tests.Platform;
using Xunit;

namespace Game.Tests.Web;

/// <summary>How quick web pages are, in a window of 540 x 1080; ./test --project tests/game --explicit only --output Detailed prints it.</summary>
public sealed class WebPageMeasurements(ITestOutputHelper output) : AppTest
{
    const int Rounds = 5;

    [Fact(Explicit = true)]
    public void Pages_open_and_follow_the_finger_quickly()
    {
        using var site = new TestPages(_ => string.Concat(Enumerable.Range(1, 300).Select(i => $"<h3>{i}. Who can play</h3><p>You must be 18 or older and live in a place where games of skill are allowed.</p>")));
        var surface = Scene.FindFirst<WebSurface>()!;
        using var readiness = Services.Resolve<IWebBrowser>().KeepReady();
        PracticePhone.Run(() => Wait.RealSeconds(3));

        var (opened, rates, delays) = (new List<double>(), new List<double>(), new List<double>());
        for (var round = 0; round < Rounds; round++)
        {
            var clock = Stopwatch.StartNew();
            Mediator.Raise(new OpenWebViewPanel(site.Address, PushMode.InFront));
            PracticePhone.Until(() => surface.IsVisible);
            opened.Add(clock.Elapsed.TotalMilliseconds);
            PracticePhone.Run(() => Wait.RealSeconds(1));

            // Each picture answers the movement before it.
            var (pictures, movedAt) = (0, 0.0);
            surface.Page!.Painted += _ =>
            {
                pictures++;
                if (movedAt > 0)
                    delays.Add(clock.Elapsed.TotalMilliseconds - movedAt);
                movedAt = 0;
            };
            var middle = TestInput.CenterOf(surface);
            TestInput.Press(middle);
            clock.Restart();
            for (var way = 0; clock.Elapsed.TotalSeconds < 2; way += 4)
            {
                TestInput.Move(middle + new Vector2(0, way % 800 < 400 ? way % 800 : 800 - way % 800));
                if (movedAt == 0)
                    movedAt = clock.Elapsed.TotalMilliseconds;
                PracticePhone.Run(() => Wait.RealSeconds(1 / 60.0));
            }

            rates.Add(pictures / clock.Elapsed.TotalSeconds);
            TestInput.Release();
            Mediator.Raise(new CloseWebViewPanel());
            PracticePhone.Run(() => Wait.RealSeconds(1));
        }

        var beside = Enumerable.Range(0, 3).Select(_ =>
        {
            var isOpen = false;
            using var shop = new TestPages(_ => isOpen ? "" : $"{isOpen = true}");
            var clock = Stopwatch.StartNew();
            var session = new CustomTabsSession(new ChromiumTabs());
            session.OpenUrl(shop.Address);
            PracticePhone.Until(() => isOpen);
            var passed = clock.Elapsed.TotalMilliseconds;
            session.Close();
            return passed;
        }).ToList();

        output.WriteLine($"""
            first picture after a tap {Median(opened):0} ms (at most 700), the very first {opened[0]:0} ms
            pictures a second while scrolling {Median(rates):0} (at least 45)
            from finger to picture {Median(delays):0} ms (at most 70)
            payment page asked for by its window after {Median(beside):0} ms (at most 1200)
            """);

        static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
    }

    protected override void Configure(ContainerBuilder builder) => builder.Single<WebBrowser>();
}
