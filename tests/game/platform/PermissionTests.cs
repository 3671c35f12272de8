/*
 * Checks the practice phone's permission dialogs and the memory of their answers. Ask sends a
 * request, taps a button if one is named, and steps frames until the answer is there. Answers are
 * kept in temporary data made for each test, while the loop and the dialog are shared and so are
 * reset around it.
 */
using Xunit;

namespace Game.Tests.Platform;

public sealed class PermissionTests : IDisposable
{
    const string Camera = "android.permission.CAMERA", Fine = "android.permission.ACCESS_FINE_LOCATION", Coarse = "android.permission.ACCESS_COARSE_LOCATION";

    readonly TemporaryData data = new();

    public PermissionTests() => Loop.Reset();

    public void Dispose()
    {
        PhoneDialog.Reset();
        Loop.Reset();
        data.Dispose();
    }

    [Fact]
    public void Answers_are_kept_and_asked_for_as_a_phone_does()
    {
        Assert.False(RuntimePermission.HasBeenAnswered(Camera));
        Assert.Equal(RuntimePermission.Status.Denied, Ask("Don’t allow", Camera));
        Assert.True(RuntimePermission.HasBeenAnswered(Camera));
        Assert.Equal(RuntimePermission.Status.DeniedPermanently, Ask("Don’t allow and don’t ask again", Camera));
        // True only after a plain refusal: it is false before the first question and again once
        // the refusal is permanent.
        Assert.False(RuntimePermission.HasBeenAnswered(Camera));
        Assert.Equal(RuntimePermission.Status.DeniedPermanently, Ask(null, Camera));

        // A single tap answers for both kinds of location, and the repeated name raises no second
        // question.
        Assert.Equal(RuntimePermission.Status.Granted, Ask("Allow", Fine, Coarse, Fine));
        Assert.Equal(RuntimePermission.Status.Granted, Ask(null, Fine, Coarse));
        // The worst status stands for the whole request: Fine is granted, Camera is refused for
        // good.
        Assert.Equal(RuntimePermission.Status.DeniedPermanently, Ask(null, Fine, Camera));
    }

    [Fact]
    public void Closing_the_question_is_a_refusal()
    {
        var asking = RuntimePermission.RequestAsync(Camera);
        Loop.Step();
        Loop.Step(0.6f);
        // A point near the corner, away from the buttons of the dialog.
        TestInput.Tap(new System.Numerics.Vector2(5, 5));
        Loop.StepUntil(() => asking.IsCompleted);
        Assert.Equal(RuntimePermission.Status.Denied, asking.Result);
    }

    [Fact]
    public void A_double_tap_answers_only_the_question_that_was_read()
    {
        var asking = RuntimePermission.RequestAsync(Camera, Fine);
        PracticePhone.Tap("Allow");
        TestInput.Tap(Scene.FindObject("Allow")!.Get<Button>()!);
        // The second tap came at once and must not count for the next question; after 0.6 s that
        // question takes answers.
        Loop.Step(0.6f);
        Assert.Equal((true, false, false), (RuntimePermission.IsGranted(Camera), RuntimePermission.IsGranted(Fine), asking.IsCompleted));
        PracticePhone.Tap("Don’t allow");
        Loop.StepUntil(() => asking.IsCompleted);
        Assert.Equal(RuntimePermission.Status.Denied, asking.Result);
    }

    [Fact]
    public void The_phones_settings_can_take_a_refusal_back()
    {
        PhoneSettings.Change(phone => phone.Permissions[Camera] = RuntimePermission.Status.DeniedPermanently);
        RuntimePermission.OpenAppSettings();
        // Tapping the entry switches it to allowed, so the request below is granted without a
        // dialog.
        PracticePhone.Tap("Camera: not allowed");
        PracticePhone.Tap("Back");
        Assert.Equal(RuntimePermission.Status.Granted, Ask(null, Camera));
    }

    static RuntimePermission.Status Ask(string? tap, params string[] permissions)
    {
        var asking = RuntimePermission.RequestAsync(permissions);
        // Null means that no question may appear: nobody would answer it, and the wait would not
        // be met.
        if (tap is not null)
            PracticePhone.Tap(tap);
        Loop.StepUntil(() => asking.IsCompleted);
        return asking.Result;
    }
}
