using System.Text.RegularExpressions;
using Practice.Tests;

namespace Play.Tests;

/// <summary>
/// Plays the real app without a window. It knows a button by its text, or by the text's key, and taps only what a finger could reach.
/// </summary>
public sealed partial class AutomaticPlayer : ILogHandler, IDisposable
{
    /// <summary>How much faster than real time the app runs, as long as the machine keeps up.</summary>
    public const double Speed = 16;

    static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(0.08);

    // Dialogs first, then the steps of signing in, then the results of a match.
    static readonly string[] WayIn = ["Allow", "network_retry", "shared_ok", "policy_confirm", "splash_next", "splash_guest", "match_exit", "claimable_offer_claim", "shared_claim", "tutorial_skip"];

    static int players;

    readonly string folder = Directory.CreateTempSubdirectory("player-").FullName;
    readonly ILogHandler formerLog = EngineLog.Handler;
    readonly string formerAddress = AppDeclinationManager.AppDeclination.ActiveUrl;
    readonly List<string> log = [];
    readonly BackEnd backEnd;

    public AutomaticPlayer(BackEnd backEnd)
    {
        this.backEnd = backEnd;
        EndApp();
        AppDeclinationManager.UseBackEnd(backEnd.Address);
        (Application.Version, Application.DataFolder) = ("1.4.2", folder);
        Directory.CreateDirectory(folder);
        Preferences.Open(PreferencesFile);
    }

    string PreferencesFile => Path.Combine(folder, "preferences.json");

    /// <summary>Of a player who has played before. Nobody else has it.</summary>
    public string Nickname { get; } = $"Ann{++players}";

    /// <summary>What the app has logged since it was started.</summary>
    public IReadOnlyList<string> Log
    {
        get
        {
            lock (log)
                return [.. log];
        }
    }

    /// <summary>One who has played before and stands in the arena.</summary>
    public static AutomaticPlayer InArena(BackEnd backEnd)
    {
        var player = new AutomaticPlayer(backEnd);
        player.HasPlayedBefore();
        player.StartApp();
        player.GoToArena();
        return player;
    }

    /// <summary>Starts the app with what its last run has left on disk.</summary>
    public void StartApp()
    {
        EndApp();
        Preferences.Open(PreferencesFile);
        Application.ReachabilitySource = () => Reachability.ReachableViaLocalAreaNetwork;
        EngineLog.Handler = this;
        Loop.Post(GameRuntimeBootstrap.Start);
        Loop.Step();
    }

    /// <summary>Has played before: the phone has its answers, and a guest with a name is signed in.</summary>
    public void HasPlayedBefore()
    {
        AnswerPermissions();
        Preferences.Set("HasLaunchedBefore", 1);
        Preferences.Save();
        var phone = new TestApp(backEnd.Server, Installation.Id.ToString());
        BackEnd.Wait(() => phone.SignInAsync("guest"));
        BackEnd.Wait(() => phone.CallAsync("PATCH", "/api/profile/update", new { nickname = Nickname }));
        BackEnd.Wait(() => phone.CallAsync("POST", "/api/claimable-offers/week-gift-1/shown"));
        backEnd.Switch(new { players = new Dictionary<string, object> { [Nickname] = new { ftue = new { general = "finished", cash = "finished", booster = "finished" } } } });
        TokenStorage.SaveAccessToken(phone.AccessToken);
        TokenStorage.SaveRefreshToken(phone.RefreshToken);
    }

    /// <summary>Nothing is asked at the start.</summary>
    public void AnswerPermissions() => PhoneSettings.Change(phone =>
    {
        foreach (var name in new[] { "POST_NOTIFICATIONS", "ACCESS_FINE_LOCATION", "ACCESS_COARSE_LOCATION" })
            phone.Permissions["android.permission." + name] = RuntimePermission.Status.Granted;
    });

    /// <summary>Starts the app for the first time and chooses one of the phone's accounts.</summary>
    public void SignIn(string account)
    {
        AnswerPermissions();
        StartApp();
        Tap("splash_login_google");
        Tap("policy_confirm");
        Tap(account);
    }

    /// <summary>A button with this text that can be tapped now.</summary>
    public Control? Find(string text) => Buttons().FirstOrDefault(button => TextOf(button).Contains(Words(text), StringComparison.Ordinal));

    public bool CanTap(string text) => Find(text) is not null;

    /// <summary>Whether this text stands somewhere on the screen.</summary>
    public bool Sees(string text) => All<Label>().Any(label => label.Text.Contains(Words(text), StringComparison.Ordinal) && IsVisible(label.Object));

    /// <summary>Waits for the button and taps it.</summary>
    public void Tap(string text)
    {
        Until(() => CanTap(text), $"\"{text}\" can be tapped");
        TestInput.Tap(Find(text)!);
    }

    public bool IsInArena => CanTap("journey_menu_tab_journey");

    /// <summary>Taps whatever leads on, from wherever the player stands, until the arena is open.</summary>
    public void GoToArena(double seconds = 120) => Until(
        () =>
        {
            if (IsInArena)
                return true;
            GoOn();
            return false;
        },
        "the arena is open",
        seconds);

    /// <summary>Taps what leads on to the arena; false when there is nothing of the kind.</summary>
    public bool GoOn()
    {
        if ((WayIn.Select(Find).FirstOrDefault(button => button is not null) ?? Explained()) is not { } next)
            return false;
        TestInput.Tap(next);
        return true;
    }

    /// <summary>Presses what the practice match asks for, until it has come to something.</summary>
    public void Practise(Func<bool> until, string what) => Until(
        () =>
        {
            if (until())
                return true;
            if ((Find("shared_ok") ?? Explained() ?? Buttons().FirstOrDefault(button => button is JentriButton)) is { } next)
                TestInput.Tap(next);
            return false;
        },
        what,
        120);

    /// <summary>Plays the practice match to the prize at its end.</summary>
    public void PlayPracticeMatch() => Practise(() => CanTap("shared_claim"), "the first prize");

    /// <summary>The texts of all that can be tapped.</summary>
    public static string Choices => string.Join(", ", Buttons().Select(TextOf));

    /// <summary>All that there is to read, but for numbers, which run by themselves.</summary>
    public string Page => Read(withNumbers: false);

    /// <summary>What the drop button says, whether or not it can be pressed; null where there is none.</summary>
    public int? GrabsLeft => All<JentriButton>().Select(TextOf).FirstOrDefault(text => text.Contains(Words("machine_grab"), StringComparison.Ordinal)) is { } text ? int.Parse(text.Split(' ')[^1]) : null;

    /// <summary>What the drop button says: the grabs left.</summary>
    public int Grabs => int.Parse(TextOf(Find("machine_grab")!).Split(' ')[^1]);

    /// <summary>What the header of the home screen says.</summary>
    public static string Cash => All<Marquee>().First().Cash.Amount.Text;

    public bool CanSteer => CanTap("machine_grab");

    /// <summary>A booster that can be used now.</summary>
    public static Control? Booster => Buttons().FirstOrDefault(button => button.Object.Get<MachineBooster>() is not null);

    /// <summary>The results are shown, or the new level above them.</summary>
    public bool HasResults => CanTap("match_play_again") || Sees("level_up_tooltip_mascot");

    /// <summary>The machine's live picture, as the player has it.</summary>
    public static Texture? Video => All<Image>().FirstOrDefault(image => image is { Name: "Video", Enabled: true })?.Texture;

    /// <summary>Pays for the first game and waits until the claw is the player's.</summary>
    public void EnterMatch()
    {
        // A present may have opened over it meanwhile.
        GoToArena();
        Tap("PLAY");
        Until(() => CanSteer, "the claw can be steered");
    }

    /// <summary>Presses one of the arrows and keeps it down.</summary>
    public static void HoldArrow() => TestInput.Press(Buttons().First(button => button is JentriButton && TextOf(button).Length == 0));

    public void Steer(double seconds)
    {
        HoldArrow();
        Pass(seconds);
        TestInput.Release();
        Loop.Step();
    }

    /// <summary>One whole grab, tried again while the machine does not hear of it. On a busy computer the match may end over it.</summary>
    public void Grab()
    {
        var before = Grabs;
        Until(
            () =>
            {
                if (CanSteer && Grabs == before)
                    TestInput.Tap(Find("machine_grab")!);
                return (CanSteer && Grabs < before) || HasResults;
            },
            "the next grab");
    }

    /// <summary>Aims and drops until the match is over.</summary>
    public void PlayToTheEnd()
    {
        while (true)
        {
            Until(() => CanSteer || HasResults, "the next grab or the results", 100);
            if (!CanSteer)
                return;
            Steer(0.3 + Random.Shared.NextDouble());
            // The time may be up by now.
            if (Find("machine_grab") is { } drop)
                TestInput.Tap(drop);
        }
    }

    /// <summary>Frames at the pace of the back end until it holds.</summary>
    public void Until(Func<bool> condition, string what, double seconds = 60)
    {
        var end = Clock.Now + seconds;
        var clock = backEnd.Server.Clock;
        clock.Step(longestFrame);
        while (!condition())
        {
            if (Clock.Now > end)
                throw new TimeoutException($"Not within {seconds} s: {what}.\nTo tap: {Choices}\nTo read: {Page}\nLog:\n{string.Join('\n', Log.TakeLast(40))}");
            Thread.Sleep(1);
            Loop.Step((float)clock.Step(longestFrame).TotalSeconds);
        }

        clock.Run();
    }

    public void Pass(double seconds)
    {
        var end = Clock.Now + seconds;
        Until(() => Clock.Now >= end, "time passes", seconds + 10);
    }

    public void Dispose()
    {
        EndApp();
        Preferences.Open(null);
        AppDeclinationManager.UseBackEnd(formerAddress);
        TestFolder.Delete(folder);
    }

    public void EndApp()
    {
        Application.Quit();
        Loop.Step();
        try
        {
            Loop.Reset();
        }
        catch (InvalidOperationException)
        {
            // Some wait for a service that hangs; a real process ends with them.
        }

        Mediator.Reset();
        HostedServicesCore.Reset();
        PhoneDialog.Reset();
        LogoutGate.Reset();
        TokenStorage.Reset();
        StringDatabase.Instance = null;
        Debug.Reset();
        EngineLog.Handler = formerLog;
        lock (log)
            log.Clear();
    }

    static IEnumerable<T> All<T>()
        where T : Component => Scene.Loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.AllInChildren<T>()).Where(component => component.IsRunning);

    static IEnumerable<Control> Buttons() =>
        All<Control>().Where(button => button is Button or JentriButton && button.IsUsable && TestInput.Reaches(button));

    public static string Read(bool withNumbers) =>
        string.Join(' ', All<Label>().Where(label => IsVisible(label.Object)).Select(label => label.Text).Where(text => withNumbers || !text.Any(char.IsDigit)));

    // A tap anywhere leads on.
    static Control? Explained() => Buttons().FirstOrDefault(button => button.Name == "Anywhere");

    static bool IsVisible(SceneObject? at)
    {
        for (; at is not null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Alpha: < 0.5f })
                return false;
        return true;
    }

    static string Words(string text) =>
        StringDatabase.Instance.Get(text) is var words && words.StartsWith(StringDatabase.MissingText, StringComparison.Ordinal) ? text : words;

    static string TextOf(Control button) => string.Join(' ', button.Object.AllInChildren<Label>().Select(label => label.Text));

    void ILogHandler.LogFormat(LogType type, object? context, string format, params object?[] arguments) => Add($"{type} {EngineLog.Format(format, arguments)}");

    void ILogHandler.LogException(Exception exception, object? context) => Add(exception.ToString());

    void Add(string line)
    {
        lock (log)
            log.Add($"{Clock.Now:0.00} {Decoration.Replace(line, "")}");
    }

    // Colours, and the calls that led to a line.
    [GeneratedRegex("</?color[^>]*>|\\s+Stack trace:.*", RegexOptions.Singleline)]
    static partial Regex Decoration { get; }
}
