/*
 * Starts the app in many conditions, as new guest, known player or account holder, and checks
 * where the player ends up and what he reads on the way. A test usually prepares the phone with
 * AnswerPermissions or HasPlayedBefore, sets faults at the back end, calls StartApp, and then taps
 * and waits. That order matters, since faults meant for the start must be there before the app
 * asks. Tests about a running game set their faults later, when the requests before them have gone
 * through.
 */
using Xunit;

namespace Play.Tests;

/// <summary>Every way in ends at the arena, at the form or at a dialog with a way on.</summary>
public sealed class StartTests(BackEnd backEnd) : IDisposable
{
    /// <summary>
    /// Not yet in the arena: how the player gets there is what the tests are about.
    /// </summary>
    readonly AutomaticPlayer player = new(backEnd);

    public void Dispose()
    {
        // The player goes first, while the back end that he was using is still as the test left
        // it.
        player.Dispose();
        backEnd.Reset();
    }

    [Fact]
    public void A_new_guest_answers_the_phone_picks_a_name_and_is_in_the_arena()
    {
        player.StartApp();
        // One question is answered with yes and one with no, so a refusal must not stop the way
        // in.
        player.Tap("Allow");
        player.Tap("Don’t allow");
        player.Tap("splash_guest");
        player.Tap("policy_confirm");
        player.Tap("splash_next");
        player.PlayPracticeMatch();
        player.Tap("shared_claim");
        player.GoToArena();
    }

    [Theory]
    [InlineData("in the lobby", "tutorial_skip")]
    [InlineData("in the match", "machine_grab")]
    [InlineData("at the prize", "shared_claim")]
    public void Whoever_ends_the_app_in_his_first_minutes_is_offered_what_he_has_missed_and_gets_each_prize_once(string moment, string seen)
    {
        StartNewPlayer();
        // Plays on only until the given moment, so that the new start below cuts the practice
        // match off right there.
        player.Practise(() => player.CanTap(seen), moment);

        player.StartApp();
        // Who was at the prize has played his match already and must not need to play again. The
        // other two are offered it anew and claim its prize now.
        if (moment != "at the prize")
        {
            player.PlayPracticeMatch();
            player.Tap("shared_claim");
        }

        player.GoToArena();
        // The same sum is expected in all three cases, whichever way led to the prize.
        player.Until(() => player.Sees("1 K"), "the gems of the beginning and those of the prize");
    }

    /// <summary>
    /// Four requests are answered with an error, and three of them are also left hanging; the steps
    /// file is tried with the error only.
    /// </summary>
    [Theory]
    [InlineData("GET /api/ftue/dummy-opponents", false)]
    [InlineData("GET /api/ftue/general", false)]
    [InlineData("GET /files/tutorial/steps.json", false)]
    [InlineData("GET /files/tutorial/match.mp4", false)]
    [InlineData("GET /api/ftue/dummy-opponents", true)]
    [InlineData("GET /api/ftue/general", true)]
    [InlineData("GET /files/tutorial/match.mp4", true)]
    public void A_practice_match_that_cannot_be_had_leads_to_the_arena_with_a_word(string missing, bool hangs)
    {
        backEnd.Switch(new { faults = new[] { new { on = missing, status = 500, hang = hangs } } });
        StartNewPlayer();
        player.Until(() => player.Sees("tutorial_match_lost"), "a word");
        player.GoToArena();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_skips_the_practice_match_keeps_nothing_of_its_recording(bool isStillLoading)
    {
        backEnd.Switch(new { faults = new[] { new { on = "GET /files/tutorial/match.mp4", hang = isStillLoading } } });
        StartNewPlayer();
        // While the request hangs, the recording lies under its .part name; when complete it has
        // lost that ending. Waiting for the right one makes sure that there is something to clean
        // up.
        player.Until(() => Recordings().Contains(isStillLoading ? "tutorial.mp4.part" : "tutorial.mp4"), "the recording");
        player.Tap("tutorial_skip");
        // Recordings lists whatever begins with "tutorial", so neither the finished file nor the
        // part may stay.
        player.Until(() => Recordings() == "", "the end of the recording");

        static string Recordings() => string.Join(' ', Directory.GetFiles(Application.DataFolder, "tutorial*").Select(Path.GetFileName));
    }

    [Fact]
    public void A_practice_match_whose_end_the_back_end_does_not_hear_of_leads_to_the_arena_with_a_word()
    {
        StartNewPlayer();
        player.Practise(() => player.CanTap("machine_grab"), "the match");
        // Set only now that the match is running, so that the start of the practice is not touched
        // and its end is what goes unheard.
        backEnd.Switch(new { faults = new[] { new { on = "POST /api/ftue", hang = true } } });
        player.Practise(() => player.Sees("tutorial_prize_lost"), "a word");
        player.GoToArena();
    }

    [Theory]
    [InlineData("Robin Ash", 0, null)]
    [InlineData("Robin Ash", 401, "error_unauthorized")]
    [InlineData("Sam Pike", 0, "error_suspended_account_title")]
    public void An_account_gets_in_or_hears_why_not(string name, int refusal, string? notice)
    {
        // Zero stands for no fault. Otherwise the login is answered with status 422 and the
        // refusal as the code inside, so the 401 of the second case is no HTTP status. Sam Pike is
        // turned away without any fault.
        if (refusal != 0)
            backEnd.Switch(new { faults = new[] { new { on = "POST /api/auth/login", status = 422, code = refusal } } });
        player.SignIn(name);
        // No notice means that the account gets in, and there the quick sign-in is offered first.
        if (notice is null)
        {
            player.Tap("splash_quick_login_not_now");
            player.GoToArena();
            return;
        }

        player.Until(() => player.Sees(notice), notice);
        player.Tap("OK");
        player.Until(() => player.CanTap("splash_guest"), "the form is there for the next try");
    }

    [Fact]
    public void An_app_that_is_too_old_must_be_updated()
    {
        player.AnswerPermissions();
        backEnd.Switch(new { minSupportedVersion = "1.5" });
        player.StartApp();
        player.Until(() => player.CanTap("update_button"), "the way to the store");
        // Leaves time for a form or a way round the update to turn up late; neither may.
        player.Pass(15);
        Assert.False(player.CanTap("update_later") || player.CanTap("splash_guest"));
    }

    [Fact]
    public void An_update_that_was_put_off_is_offered_again_after_its_interval()
    {
        player.HasPlayedBefore();
        backEnd.Switch(new { minRecommendedVersion = "1.5", softUpdateIntervalMinutes = 60 });
        player.StartApp();
        player.Tap("update_later");
        player.Until(() => player.IsInArena, "the arena is open");

        // This start falls within the 60 minutes, and nothing is tapped on the way to the arena.
        player.StartApp();
        player.Until(() => player.IsInArena, "the arena is open");

        // With an interval of zero the offer is due again at once, without waiting an hour.
        backEnd.Switch(new { softUpdateIntervalMinutes = 0 });
        player.StartApp();
        player.Tap("update_later");
    }

    [Fact]
    public void An_invitation_to_update_that_comes_late_does_not_burst_into_the_game()
    {
        player.HasPlayedBefore();
        backEnd.Switch(new { minRecommendedVersion = "1.5", faults = new[] { new { on = "GET /api/app-config/startup", delayMs = 40_000 } } });
        player.StartApp();
        player.Until(() => player.IsInArena, "the arena is open");
        // The answer was held back for 40 s from the start on. Part of that passed before the
        // arena opened, so 40 more reach beyond its arrival.
        player.Pass(40);
        Assert.False(player.CanTap("update_later"));
    }

    [Theory]
    [InlineData("refuses", true)]
    [InlineData("refuses", false)]
    [InlineData("hangs", true)]
    [InlineData("hangs", false)]
    [InlineData("is away", true)]
    [InlineData("is away", false)]
    public void A_back_end_that_cannot_be_used_is_told_of_and_comes_back(string how, bool isKnown)
    {
        // A known player has a session to resume; a new one has only answered the phone's
        // questions and still has to sign in.
        if (isKnown)
            player.HasPlayedBefore();
        else
            player.AnswerPermissions();
        if (how == "is away")
            backEnd.Stop();
        else
            backEnd.Switch(new { faults = new[] { "GET", "POST" }.SelectMany(verb => new[] { "/api/*", "/api/*/*" }.Select(path => new { on = $"{verb} {path}", status = 503, hang = how == "hangs" })) });
        player.StartApp();
        // A new player gets as far as the form without the back end, and meets the failure only
        // when he signs in as a guest.
        if (!isKnown)
        {
            player.Tap("splash_guest");
            player.Tap("policy_confirm");
        }

        // The two meet different dialogs: the known player one with a retry, the new one a message
        // that he confirms before he tries again.
        player.Until(() => player.CanTap(isKnown ? "network_retry" : "shared_ok"), "a dialog with another try");
        // A back end that was stopped has to be started; one that only had faults is reset.
        if (how == "is away")
            backEnd.Start();
        else
            backEnd.Reset();
        player.GoToArena();
    }

    [Fact]
    public void A_maintenance_service_that_is_silent_is_waited_for_once()
    {
        player.HasPlayedBefore();
        backEnd.Switch(new { faults = new[] { new { on = "GET /api/maintenance", hang = true } } });
        player.StartApp();
        // The request never gets its answer, so the app must give up on it by itself. The limit of
        // 18 is there to catch a start that waits longer than it should.
        player.Until(() => player.IsInArena, "the arena is open", 18);
    }

    [Fact]
    public void Maintenance_holds_the_start_until_it_is_over()
    {
        player.HasPlayedBefore();
        backEnd.Switch(new { maintenance = new { message = "Back soon", minutes = 5 } });
        player.StartApp();
        player.Until(() => player.Sees("Back soon"), "the notice of maintenance");
        // The cast gives the property a type, as a bare null cannot stand in an anonymous object.
        // Nothing is tapped afterwards: the app has to find out by itself that it may go on.
        backEnd.Switch(new { maintenance = (object?)null });
        player.Until(() => player.IsInArena, "the arena is open");
    }

    [Fact]
    public void Who_has_left_stays_away_although_the_app_ended_before_the_back_end_had_heard_of_it()
    {
        player.HasPlayedBefore();
        player.StartApp();
        player.GoToArena();
        // The answer to the logout takes 5 s, but the app is started anew after 1, so it ends with
        // the logout still under way.
        backEnd.Switch(new { faults = new[] { new { on = "POST /api/auth/logout", delayMs = 5000 } } });
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
        player.Pass(1);

        player.StartApp();
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
        // The old session would have led straight back into the arena.
        Assert.False(player.IsInArena);
    }

    [Theory]
    [InlineData("The session is back")]
    [InlineData("The game is open")]
    public void Whoever_leaves_gets_the_form_whenever_it_happens(string moment)
    {
        player.HasPlayedBefore();
        player.StartApp();
        // The log tells when the moment has come, so the player leaves in the middle of the start
        // and not only when all is open.
        player.Until(() => player.Log.Any(line => line.Contains(moment)), moment);
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
        player.GoToArena();
    }

    [Fact]
    public void Whoever_is_signed_out_in_the_middle_of_something_reads_why_and_gets_the_form()
    {
        player.HasPlayedBefore();
        player.StartApp();
        player.GoToArena();
        backEnd.Do(new { @do = "revoke-tokens", player = player.Nickname, which = "both" });
        var others = new List<ShowInfoExternal>();
        // Collects other messages that are raised meanwhile. The list must stay empty, or the
        // player would read more than the one reason.
        Mediator.Subscribe<ShowInfoExternal>(others.Add);
        // What the arena still loads may notice it before the player does.
        player.Until(
            () =>
            {
                // Tapping PLAY makes the app ask the back end for something, in case nothing else
                // has met the revoked tokens yet.
                if (player.Find("PLAY") is { } play)
                    TestInput.Tap(play);
                return player.Sees("splash_session_expired");
            },
            "the reason");
        Assert.Empty(others);
        player.Tap("popup_okay");
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
        player.GoToArena();
    }

    [Fact]
    public void A_session_that_ends_while_the_quick_sign_in_is_offered_leads_to_the_form_with_the_reason()
    {
        player.SignIn("Robin Ash");
        player.Until(() => player.CanTap("splash_quick_login_not_now"), "the offer");
        backEnd.Do(new { @do = "revoke-tokens", player = "Robin", which = "both" });
        // The app has to ask for something to notice it.
        backEnd.Do(new { @do = "suspicious-activity" });
        // Time for the app to notice while the offer still stands. The reason is looked for only
        // after the offer has been answered.
        player.Pass(4);
        player.Tap("splash_quick_login_not_now");
        player.Until(() => player.Sees("splash_session_expired"), "the reason");
        player.Tap("popup_okay");
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
    }

    [Fact]
    public void Whoever_was_turned_away_and_got_in_with_another_account_still_reads_when_his_session_ends()
    {
        player.SignIn("Sam Pike");
        player.Until(() => player.Sees("error_suspended_account_title"), "the reason");
        // The first reason has been read and closed; it must not keep the later one from being
        // shown.
        player.Tap("popup_okay");
        player.Tap("splash_guest");
        player.GoToArena();
        // Raised directly, without the back end, so only the notice itself is tested here.
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        player.Until(() => player.Sees("splash_session_expired"), "the reason");
    }

    [Fact]
    public void Whoever_leaves_by_himself_is_given_no_other_reason()
    {
        player.HasPlayedBefore();
        player.StartApp();
        player.GoToArena();
        backEnd.Switch(new { faults = new[] { new { on = "POST /hosted/identity/sign-out", delayMs = 6000 } } });
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
        player.Pass(0.5);
        // The sign-out takes 6 s and this comes after half a second, so the connection ends while
        // he is still leaving. That must not be taken for a session that has expired.
        backEnd.Do(new { @do = "end-socket", player = player.Nickname });
        // Waiting for either ends the wait at a wrong notice too, and the next line then fails on
        // it.
        player.Until(() => player.Sees("splash_session_expired") || player.CanTap("splash_guest"), "the sign-in form");
        Assert.False(player.Sees("splash_session_expired"));
    }

    [Fact]
    public void The_splash_speaks_the_language_that_was_chosen()
    {
        player.AnswerPermissions();
        // Stored before the app starts, so the very first form must already be in German.
        Preferences.Set("SelectedLocale", "de");
        Preferences.Save();
        player.StartApp();
        player.Until(() => player.CanTap("Als Gast spielen"), "the sign-in form in German");
    }

    /// <summary>
    /// The end of a session shows in several ways: a plain 401 from the refresh or the profile, or
    /// a 422 with code 1702. Each must lead to the same notice.
    /// </summary>
    [Theory]
    [InlineData("POST /api/auth/refresh", 401, null)]
    [InlineData("POST /api/auth/refresh", 422, 1702)]
    [InlineData("GET /api/profile", 401, null)]
    public void A_session_that_has_ended_meanwhile_leads_to_the_form_with_the_reason(string refused, int status, int? code)
    {
        player.HasPlayedBefore();
        backEnd.Switch(new { faults = new[] { new { on = refused, status, code } } });
        player.StartApp();
        player.Until(() => player.Sees("splash_session_expired"), "the reason");
        player.Tap("popup_okay");
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
        // The fault has no limit of times and would turn the player away again.
        backEnd.Reset();
        player.GoToArena();
    }

    [Fact]
    public void Whoever_turns_out_to_be_suspended_reads_so_and_nothing_else()
    {
        player.HasPlayedBefore();
        backEnd.Switch(new { faults = new[] { new { on = "GET /api/profile", status = 422, code = 1705 } } });
        player.StartApp();
        player.Until(() => player.Sees("error_suspended_account_title"), "the reason");
        // Long enough for a second notice to come up behind the first.
        player.Pass(30);
        player.Tap("popup_okay");
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
        Assert.False(player.Sees("splash_session_expired"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_out_before_he_has_a_nickname_reads_why_once_and_finds_the_form_in_order(bool isSuspended)
    {
        StartNewPlayer(isNamed: false);
        player.Until(() => player.CanTap("splash_next"), "the nickname");
        // Set only when the nickname is asked for, so that signing in has worked and the refusal
        // meets a player who is half way in. The stars make it hold for whichever request comes
        // next.
        backEnd.Switch(new { faults = new[] { new { on = "*/api/*/*", status = isSuspended ? 422 : 401, code = isSuspended ? 1705 : 401 } } });
        player.Tap("splash_next");
        player.Until(() => player.Sees(isSuspended ? "error_suspended_account_title" : "splash_session_expired"), "the reason");
        player.Tap("popup_okay");
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
        player.Pass(2);
        // Asked again after a pause: nothing may cover or replace the form once it is there.
        Assert.True(player.CanTap("splash_guest"));
        var (logo, mascot) = (Scene.FindObject("logo")!, Scene.FindObject("mascot-ball")!);
        // The middle of the logo must lie lower than that of the mascot, in world coordinates,
        // since each has a parent of its own to be placed by.
        Assert.True(logo.Transform.ToWorld(new Vector3(logo.Transform.Rect.Center, 0)).Y < mascot.Transform.ToWorld(new Vector3(mascot.Transform.Rect.Center, 0)).Y);
        backEnd.Reset();
        player.GoToArena();
    }

    /// <summary>What he owns is gone when the app believes that it starts for the first time, or on another phone.</summary>
    [Theory]
    [InlineData("preferences.json")]
    [InlineData("phone.json", "secure/secrets")]
    public void A_guest_stays_who_he_is_whatever_files_are_damaged(params string[] files)
    {
        player.HasPlayedBefore();
        backEnd.Switch(new { players = new Dictionary<string, object> { [player.Nickname] = new { gems = 32_100 } } });
        player.StartApp();
        player.GoToArena();
        // Ended before the files are touched, so that the running app cannot write them anew.
        player.EndApp();
        // Cuts the last three bytes off each file, which leaves it there but incomplete, as after
        // a write that was broken off.
        foreach (var file in files.Select(file => Path.Combine(Application.DataFolder, file)))
            File.WriteAllBytes(file, File.ReadAllBytes(file)[..^3]);

        // The first start has to cope with the damage, the second with what the first has written
        // in its place.
        for (var starts = 0; starts < 2; starts++)
        {
            player.StartApp();
            player.GoToArena();
            // The 32100 gems set at the back end are shown as 321. A new guest in his place would
            // not have them.
            player.Until(() => player.Sees("321"), "his gems");
        }
    }

    [Fact]
    public void A_game_that_cannot_be_opened_is_opened_at_the_next_try()
    {
        player.AnswerPermissions();
        player.StartApp();
        var isBroken = true;
        // Throws in the middle of opening the game for as long as the flag is set. The handler
        // reads the variable itself, so clearing it below is enough to let the next try through.
        Mediator.Subscribe<UserLoggedIn>(_ =>
        {
            if (isBroken)
                throw new IOException("The disk is asleep.");
        });
        player.Tap("splash_guest");
        player.Tap("policy_confirm");
        player.Tap("splash_next");
        player.Until(() => player.CanTap("network_retry"), "a dialog with another try");
        isBroken = false;
        player.GoToArena();
        // After the failed opening and the second one, leaving must still work.
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
    }

    [Theory]
    [InlineData("GET /hosted/available")]
    [InlineData("GET /hosted/config")]
    [InlineData("GET /api/app-config/startup")]
    [InlineData("GET /api/maintenance")]
    [InlineData("POST /api/auth/refresh")]
    [InlineData("GET /api/profile")]
    [InlineData("GET /api/profile/balances")]
    [InlineData("GET /api/player/items")]
    [InlineData("GET /socket.io/")]
    public void A_known_player_gets_in_whatever_fails_on_the_way(string step)
    {
        player.HasPlayedBefore();
        // The step first fails six times with a 500, then hangs once, with a new start for each.
        // The two objects differ in shape, hence the array of object.
        foreach (var fault in new object[] { new { on = step, status = 500, times = 6 }, new { on = step, hang = true, times = 1 } })
        {
            backEnd.Switch(new { faults = new[] { fault } });
            player.StartApp();
            player.GoToArena();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_full_disk_keeps_nobody_out(bool isKnown)
    {
        // His earlier visit has to be set up before the folders below stand in the way of writing.
        if (isKnown)
            player.HasPlayedBefore();
        // What is written goes through these files first.
        foreach (var file in new[] { "preferences.json", "phone.json", "installation-id", "secure/secrets" })
            Directory.CreateDirectory(Path.Combine(Application.DataFolder, file + ".new", "full"));
        // A folder that holds another can neither be opened as a file nor be replaced by one, so
        // saving these four fails, while what was saved before can still be read.
        player.StartApp();
        player.GoToArena();
        // Leaving and coming back must also work when nothing of it can be stored.
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
        player.Until(() => player.CanTap("splash_guest"), "the sign-in form");
        player.GoToArena();
    }

    [Theory]
    [InlineData("POST /hosted/identity/sign-in", false)]
    [InlineData("POST /hosted/identity/token", false)]
    [InlineData("GET /api/app-config/terms-privacy", true)]
    [InlineData("POST /api/auth/login", true)]
    [InlineData("GET /api/profile", true)]
    [InlineData("PATCH /api/profile/update", true)]
    public void A_new_player_gets_in_whatever_fails_on_the_way(string step, bool hangsToo)
    {
        player.AnswerPermissions();
        // Both faults lie on the same step within a single start, unlike for the known player.
        // Where hangsToo is false, the second does no more than name the step.
        backEnd.Switch(new { faults = new object[] { new { on = step, status = 500, times = 6 }, new { on = step, hang = hangsToo, times = 1 } } });
        player.StartApp();
        player.GoToArena();
    }

    /// <summary>
    /// Brings a new guest through the phone's questions, the form and the policy. With isNamed
    /// false he is left at the nickname; otherwise he confirms it and the practice match comes
    /// next. Faults that should meet the practice must be set before the call.
    /// </summary>
    void StartNewPlayer(bool isNamed = true)
    {
        player.AnswerPermissions();
        player.StartApp();
        player.Tap("splash_guest");
        player.Tap("policy_confirm");
        if (isNamed)
            player.Tap("splash_next");
    }
}
