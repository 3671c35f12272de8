/*
 * Tests in which order the startup permissions are asked for and how a run of the questions goes.
 * The test class is both the remote configuration, through value and RcStatus, and the push
 * activation, through IsActive. StartupPermissionOrderProvider turns the configuration into an
 * order, and StartupPermissionsService asks step by step through the phone's dialog, which Answer
 * taps. Loop and PhoneDialog are static, so Dispose resets them for the next test.
 */
using Game.Tests.Backend;
using Game.Tests.Platform;
using Xunit;

namespace Game.Tests.Session;

public sealed class PermissionTests : IDisposable, IRemoteConfig, IPushNotificationsActivation
{
    /// <summary>
    /// Upper case and blanks are deliberate input: platform, block and step names are matched
    /// without regard to either.
    /// </summary>
    const string Swapped = """{"DEFAULT": {"Android": ["Location", " notifications "]}}""";

    readonly TemporaryData data = new();
    readonly StartupPermissionOrderProvider order;
    readonly StartupPermissionsService permissions;
    string? value;

    public PermissionTests()
    {
        Loop.Reset();
        order = new StartupPermissionOrderProvider(this);
        permissions = new StartupPermissionsService(
            [new AttPermissionStep(new Game.Analytics.NoTrackingConsent()), new AndroidNotificationsPermissionStep(), new AndroidLocationPermissionStep()], order, this);
    }

    public event Action? OnConfigFetched;

    /// <summary>
    /// Fetched from the start, so that an order is found without waiting unless a test sets another
    /// status.
    /// </summary>
    public RcStatus RcStatus { get; private set; } = RcStatus.Fetched;

    public bool IsReady => OnConfigFetched is null;

    public bool IsActive { get; private set; }

    public bool IsTokenRegistrationEnabled => true;

    /// <summary>
    /// Each key gets the same value; null means that the key is not configured.
    /// </summary>
    public RemoteValue? this[string key] => value is null ? null : new(value, IsFetched: true);

    public void Dispose()
    {
        PhoneDialog.Reset();
        Loop.Reset();
        data.Dispose();
    }

    /// <summary>
    /// The unitydev block wins over default, but only if it has a list for Android. An empty list
    /// is valid and asks nothing. One unknown or repeated step discards the whole remote list for
    /// the built-in order, and the reason follows a semicolon; a missing value is no problem and
    /// adds none.
    /// </summary>
    [Theory]
    [InlineData(Swapped, "location > notifications (Remote: default block)")]
    [InlineData("""{"unitydev": {"android": ["location"]}, "default": {"android": []}}""", "location (Remote: unitydev block)")]
    [InlineData("""{"unitydev": {"ios": ["push"]}, "default": {"android": []}}""", "(nothing) (Remote: default block)")]
    [InlineData("""{"default": {"android": ["notifications", "push"]}}""", "notifications > location (Default: default block; Remote default.android: unknown step \"push\")")]
    [InlineData("""{"default": {"android": ["location", "Location"]}}""", "notifications > location (Default: default block; Remote default.android: \"Location\" listed twice)")]
    [InlineData("[1,2]", "notifications > location (Default: default block; Remote value is not a JSON object)")]
    [InlineData(null, "notifications > location (Default: default block)")]
    public void The_order_is_configured_and_a_mistake_costs_nothing(string? value, string order)
    {
        this.value = value;
        var found = TestClient.Run(() => this.order.GetAsync(default));
        Assert.Equal((order, order.Contains(';')), (found.ToString(), found.HasProblems));
    }

    [Fact]
    public void Configuration_that_is_late_holds_nobody_up()
    {
        RcStatus = RcStatus.Fetching;
        var found = TestClient.Run(() => order.GetAsync(default));
        // The fetch never ends here, so the provider gives up after about two seconds and does not
        // report that as a problem.
        Assert.Equal((2, false), (Math.Round(Clock.Now), found.HasProblems));
    }

    [Fact]
    public void Questions_come_one_by_one_when_the_screen_is_ready_and_only_once()
    {
        value = Swapped;
        var seen = "";
        permissions.Changed += () => seen = string.Join(", ", permissions.Steps.Select(step => $"{step.Name}={step.Status}"));
        var ready = new TaskCompletionSource();
        var running = permissions.RunAsync(default, _ => ready.Task);
        Loop.Step();
        // The callback's task is still open, so no question may cover a screen that is not ready.
        Assert.Null(Scene.FindObject("PhoneDialog"));

        ready.SetResult();
        // A question left alone for a minute must still be waiting for its answer.
        Loop.StepUntil(() => Clock.Now > 60);
        Answer("Don’t allow");
        // The configured steps come first in their order; att is not in the list and follows as
        // not applicable.
        Assert.Equal("location=Denied, notifications=Asking, att=NotApplicable", seen);
        Answer("Allow");
        Loop.StepUntil(() => running.IsCompleted);
        Assert.Equal("location=Denied, notifications=Granted, att=NotApplicable", seen);
        Assert.True(IsActive);
        Assert.Equal((RuntimePermission.Status.Denied, RuntimePermission.Status.Granted), (Kept("ACCESS_FINE_LOCATION"), Kept("POST_NOTIFICATIONS")));
        // The service remembers a completed run: a second one ends at once, without a dialog.
        Assert.True(permissions.RunAsync(default, null).IsCompletedSuccessfully);
    }

    [Fact]
    public void A_run_that_is_cancelled_starts_over_the_next_time()
    {
        using var end = new CancellationTokenSource();
        var first = permissions.RunAsync(end.Token, null);
        Loop.StepUntil(() => PhoneDialog.IsOpen);
        end.Cancel();
        Loop.StepUntil(() => first.IsCanceled);
        Assert.Equal((StartupPermissionStepStatus.Cancelled, false), (permissions.Steps[0].Status, permissions.IsCompleted));
        // Cancelling ends the run but leaves its dialog on the screen, so that one is answered
        // before the second run starts.
        Answer("Allow");
        var second = permissions.RunAsync(default, null);
        Answer("Allow");
        Loop.StepUntil(() => second.IsCompletedSuccessfully);
    }

    Task<string> IRemoteConfig.GetStringAsync(string key) => throw new NotSupportedException();

    Task<long> IRemoteConfig.GetLongAsync(string key) => throw new NotSupportedException();

    void IPushNotificationsActivation.Activate() => IsActive = true;

    void IPushNotificationsActivation.SetTokenRegistrationEnabled(bool enabled) => throw new NotSupportedException();

    /// <summary>
    /// Loads the settings again on each call, so it sees what was stored and not what a step
    /// reports.
    /// </summary>
    static RuntimePermission.Status Kept(string permission) => PhoneSettings.Load().Permissions["android.permission." + permission];

    /// <summary>
    /// Finds the button by its object's name, so choice must match exactly, including the curved
    /// apostrophe in "Don’t allow". It waits for a living dialog, lets 0.6 seconds pass before the
    /// tap, and steps once more so that the tap is handled.
    /// </summary>
    static void Answer(string choice)
    {
        Loop.StepUntil(() => Scene.FindObject("PhoneDialog") is { IsAlive: true });
        Loop.Step(0.6f);
        TestInput.Tap(Scene.FindObject(choice)!.Get<Button>()!);
        Loop.Step();
    }
}
