using System.Globalization;
using Autofac;
using Game.Tests.Framework;
using Game.Tests.Platform;
using Practice.Tests;
using Xunit;

namespace Game.Tests.Web;

/// <summary>The browser inside the game with the machine's own one behind it.</summary>
public sealed class WebPageTests : AppTest, IWebViewSessionHandler
{
    const string Everything = """
        <input id="name" value="hello"><select id="size"><option>one<option>two</select>
        <button id="ask" onclick="this.textContent = confirm('Really?')">ask</button><button id="open" onclick="window.open('/other')">open</button>
        <button id="flood" onclick="for (;;) alert('Again!')">flood</button>
        <button id="post" onclick="postToGame('x'.repeat(501))">post</button><p style="height: 3000px">Long</p>
        """;

    readonly TestPages site = new(path => path == "/" ? Everything : "<h1>Other</h1><button id='close' onclick='window.close()'>close</button>");

    IWebViewSession page = null!;

    static WebSurface Surface => Scene.FindFirst<WebSurface>()!;

    public override void Dispose()
    {
        base.Dispose();
        site.Dispose();
    }

    [Fact]
    public void A_page_is_used_as_in_a_browser()
    {
        OpenPage("var greeting = 'hi'");
        Assert.Equal(("hi", "400"), (Ask("greeting"), Ask("innerWidth")));

        Tap("name");
        Expect("name", "document.activeElement.id");
        TestInput.Press(Key.End);
        TestInput.Type(" Größe 5 €");
        Expect("hello Größe 5 €", "document.getElementById('name').value");
        TestInput.Press(Key.A, control: true);
        TestInput.Press(Key.X, control: true);
        PracticePhone.Until(() => Application.Clipboard == "hello Größe 5 €");
        Expect("", "document.getElementById('name').value");
        TestInput.Press(Key.V, control: true);
        Expect("hello Größe 5 €", "document.getElementById('name').value");

        // The list unfolds inside the page.
        Tap("size");
        Expect("true", "document.getElementById('size').matches(':open')");
        TestInput.Press(Key.Down);
        TestInput.Press(Key.Return);
        Expect("two", "document.getElementById('size').value");

        var posted = "";
        page.MessageReceived += text => posted = text;
        Tap("post");
        PracticePhone.Until(() => posted.Length == 501);

        // Another window lies over the page until it closes itself.
        var back = Scene.FindObject("i-back")!.Get<Button>()!;
        Assert.False(back.Interactable);
        Tap("open");
        PracticePhone.Until(() => back.Interactable);
        Expect("/other", "location.pathname");
        Tap("close");
        PracticePhone.Until(() => !back.Interactable);

        // The page's own questions come from the phone.
        Tap("ask");
        PracticePhone.Tap("OK");
        Expect("true", "document.getElementById('ask').textContent");

        // The browser hears no finger for a moment after a question.
        PracticePhone.Run(() => Wait.RealSeconds(1.5));
        var middle = TestInput.CenterOf(Surface);
        TestInput.Press(middle);
        for (var i = 1; i <= 20; i++)
        {
            PracticePhone.Run(() => Wait.NextFrame());
            TestInput.Move(middle + new Vector2(0, i * 15));
        }

        TestInput.Release();
        PracticePhone.Until(() => double.Parse(Ask("scrollY"), CultureInfo.InvariantCulture) > 150);

        // A page that rests costs nothing.
        var lastPicture = Clock.Now;
        Surface.Page!.Painted += _ => lastPicture = Clock.Now;
        PracticePhone.Until(() => Clock.Now > lastPicture + 2);
    }

    [Fact]
    public void A_page_that_never_stops_asking_is_closed_and_the_next_one_opens()
    {
        OpenPage();
        Tap("flood");
        while (NextQuestionHasNo("Close this page"))
            PracticePhone.Tap("OK");
        PracticePhone.Tap("Close this page");
        PracticePhone.Until(() => !Scene.FindFirst<WebViewPanel>()!.IsOpen);
        OpenPage();
        Expect("400", "innerWidth");

        static bool NextQuestionHasNo(string choice)
        {
            PracticePhone.Until(() => Scene.FindObject("PhoneDialog") is { IsAlive: true });
            return Scene.FindObject(choice) is null;
        }
    }

    [Fact]
    public void A_page_that_has_closed_can_still_be_asked_to_go_back()
    {
        using var log = new RecordingLog();
        var closing = PracticePhone.Run(() => Services.Resolve<IWebBrowser>().OpenAsync(Surface.Size, mayUseCamera: false))!;
        foreach (var step in new[] { closing.Dispose, closing.GoBack })
        {
            Loop.Post(step);
            PracticePhone.Run(() => Wait.RealSeconds(0.5));
        }

        Assert.DoesNotContain(log.Lines, line => line.Type == LogType.Exception);
    }

    [Fact]
    public void A_page_that_takes_photos_leaves_nothing_on_the_disk()
    {
        const string Secret = "Ann Lee was here";
        PhoneSettings.Change(phone => phone.Permissions["android.permission.CAMERA"] = RuntimePermission.Status.Granted);
        PracticePhone.Run(WebViewCameraPermission.RequestAsync);
        OpenPage();
        Assert.Equal("granted", Ask("navigator.permissions.query({ name: 'camera' }).then(answer => answer.state)"));
        Ask($"document.title = document.cookie = localStorage.name = '{Secret}'; history.pushState(0, '', '?{Secret}')");
        PracticePhone.Run(() => Wait.RealSeconds(8));
        var files = Directory.GetFiles(Path.Combine(Application.DataFolder, "web"), "*", SearchOption.AllDirectories).Where(file => new FileInfo(file).LinkTarget is null).ToList();
        Assert.NotEmpty(files);
        Assert.DoesNotContain(files, file => Read(file).Contains(Secret, StringComparison.Ordinal));

        static string Read(string file)
        {
            try
            {
                using var content = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite), System.Text.Encoding.Latin1);
                return content.ReadToEnd();
            }
            catch (FileNotFoundException)
            {
                // The browser has just put it away.
                return "";
            }
        }
    }

    [Fact]
    public void From_a_page_beside_the_game_the_card_leads_back()
    {
        var (asked, resumed) = (false, 0);
        using var shop = new TestPages(_ => $"{asked = true}");
        var session = new CustomTabsSession(new ChromiumTabs());
        session.AppResumed += () => resumed++;
        session.OpenUrl(shop.Address);
        WaitForBrowser(() => asked);
        PracticePhone.Tap("Back to the game");
        Assert.Equal((1, null), (resumed, Scene.FindObject("PhoneDialog")));
        session.OpenFailed += _ => resumed = -1;
        session.OpenUrl("file:///etc/passwd");
        Assert.Equal(-1, resumed);
    }

    [Fact]
    public void Pages_are_asked_for_in_the_language_of_the_game()
    {
        var texts = StringDatabase.Instance;
        texts.SelectedLocale = texts.AvailableLocales.First(locale => locale.Code == "de");
        try
        {
            OpenPage();
            Assert.Equal("de", site.Language);
            using var shop = new TestPages(_ => "");
            new CustomTabsSession(new ChromiumTabs()).OpenUrl(shop.Address);
            WaitForBrowser(() => shop.Language is not null);
            Assert.Equal("de", shop.Language);
            PracticePhone.Tap("Zurück zum Spiel");
        }
        finally
        {
            texts.SelectedLocale = texts.AvailableLocales[0];
        }
    }

    [Theory]
    [InlineData("/bin/true", 0)]
    [InlineData("/bin/false", 2)]
    public void A_browser_that_does_not_start_leaves_pages_to_the_everyday_one_and_who_has_none_hears_of_it(string opener, int expected)
    {
        var (program, path, folder, failures) = (Chromium.Program, Environment.GetEnvironmentVariable("PATH"), Directory.CreateTempSubdirectory().FullName, 0);
        Mediator.Subscribe<ShowInfoExternal>(_ => failures++);
        var session = new CustomTabsSession(new ChromiumTabs());
        session.OpenFailed += _ => failures++;
        try
        {
            File.CreateSymbolicLink(Path.Combine(folder, "xdg-open"), opener);
            Environment.SetEnvironmentVariable("PATH", folder);
            Chromium.Program = "/bin/false";
            session.OpenUrl(site.Address);
            Mediator.Raise(new OpenWebViewPanel(site.Address, PushMode.InFront));
            var soonest = Clock.Now + 3;
            PracticePhone.Until(() => Clock.Now > soonest && (failures, Scene.FindFirst<WebViewPanel>()!.IsOpen) == (expected, expected == 0));
        }
        finally
        {
            Chromium.Program = program;
            Environment.SetEnvironmentVariable("PATH", path);
            Directory.Delete(folder, recursive: true);
        }
    }

    void IWebViewSessionHandler.Attach(IWebViewSession session) => page = session;

    void IWebViewSessionHandler.Detach()
    {
    }

    protected override void Configure(ContainerBuilder builder) => builder.Single<WebBrowser>();

    /// <summary>Until the sheet is up: no touch counts before.</summary>
    void OpenPage(params string[] scripts)
    {
        Mediator.Raise(new OpenWebViewPanel(site.Address, PushMode.InFront, PageLoadScripts: scripts, SessionHandler: this));
        WaitForBrowser(() => TestInput.Reaches(Surface));
    }

    /// <summary>A busy computer takes so long to start one that the app would give it up: the app's time passes slowly until then.</summary>
    static void WaitForBrowser(Func<bool> condition) => Pace.Until(condition, new TestClock(speed: 0.3), 10);

    void Expect(string answer, string script) => PracticePhone.Until(() => Ask(script) == answer);

    string Ask(string script) => PracticePhone.Run(() => page.ExecuteJavaScript(script));

    void Tap(string id)
    {
        var place = Ask($"(place => place.x + place.width / 2 + ' ' + (place.y + place.height / 2))(document.getElementById('{id}').getBoundingClientRect())")
            .Split(' ').Select(number => float.Parse(number, CultureInfo.InvariantCulture) * Surface.Size.X / 400).ToArray();
        var corner = TestInput.CenterOf(Surface) + new Vector2(-Surface.Size.X, Surface.Size.Y) / 2;
        TestInput.Tap(corner + new Vector2(place[0], -place[1]));
    }
}
