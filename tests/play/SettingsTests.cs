/*
 * Plays through the quick sign-in by fingerprint and the change of language, each in the running
 * game and again after a new start. The tests act as the player does, through taps and what can be
 * seen, while the back end is told to end sessions or to fail. Tests here choose their own way in,
 * as the player is made without entering the arena.
 */
using Xunit;

namespace Play.Tests;

/// <summary>What a player changes in the settings holds in the whole game, and at the next start.</summary>
public sealed class SettingsTests(BackEnd backEnd) : IDisposable
{
    readonly AutomaticPlayer player = new(backEnd);

    public void Dispose()
    {
        player.Dispose();
        backEnd.Reset();
    }

    [Fact]
    public void Whose_session_has_ended_is_back_in_the_arena_with_one_touch()
    {
        player.SignIn("Robin Ash");
        player.Tap("splash_quick_login_enable");
        player.Tap("Touch the sensor");
        player.GoToArena();

        // With both tokens revoked the app cannot renew the session by itself; only the sensor
        // brings the player back.
        End();
        player.StartApp();
        player.Tap("Touch the sensor");
        player.Until(() => player.IsInArena, "the arena is open");

        End();
        // The arena may notice it first.
        player.Until(() => player.CanTap("PLAY") || player.CanTap("Touch the sensor"), "the arena, or the way back to it");
        // If the arena has not noticed yet, a tap on PLAY makes it do so, and the sensor is asked
        // for next.
        if (player.Find("PLAY") is { } play)
            TestInput.Tap(play);
        player.Tap("Touch the sensor");
        player.Until(() => player.IsInArena, "the arena is open again");

        // Three ways in which the touch cannot help. Each must end at the ordinary sign-in form
        // instead of a dead end.
        foreach (var obstacle in new[] { "cancelled", "identity service away", "new finger" })
        {
            End();
            if (obstacle == "new finger")
                PhoneSettings.Change(phone => phone.EnrolledFingers++);
            else if (obstacle != "cancelled")
                backEnd.Switch(new { faults = new[] { new { on = "GET /hosted/identity/user", hang = true } } });
            player.StartApp();
            if (obstacle == "cancelled")
                player.Tap("shared_cancel");
            player.Until(
                () =>
                {
                    // The player may read first why he has to sign in.
                    if (player.Find("popup_okay") is { } read)
                        TestInput.Tap(read);
                    return player.CanTap("splash_guest");
                },
                "the sign-in form: " + obstacle);
            // Takes the hanging identity service away before the next turn.
            backEnd.Reset();
        }

        void End() => backEnd.Do(new { @do = "revoke-tokens", player = "Robin", which = "both" });
    }

    [Fact]
    public void Another_language_is_spoken_on_every_screen_at_once_and_after_the_next_start()
    {
        player.HasPlayedBefore();
        player.StartApp();
        player.GoToArena();
        Mediator.Raise(new OpenSettings());
        player.Tap("settings_language");
        player.Tap("Deutsch");
        player.Until(() => player.Sees("Wähl deine Sprache"), "the dialog speaks German");
        // Asked before any new start, so texts already on the screen must have changed too.
        Assert.Empty(EnglishWords());
        player.Until(() => player.Sees("KLASSIK"), "the back end names the games in German");

        // After this start nothing is chosen again: SPIELEN and GREIFEN can only come from the
        // stored choice.
        player.StartApp();
        player.GoToArena();
        player.Tap("SPIELEN");
        player.Until(() => player.CanSteer, "the claw can be steered");
        Assert.True(player.Sees("GREIFEN"));
    }

    // Also on screens that sleep. What keeps its text by itself gets the right one when it wakes.
    static IEnumerable<string> EnglishWords()
    {
        var file = Path.Combine(AppContext.BaseDirectory, "assets", "texts", "en.json");
        // Turned round from key and text to text and keys, because several keys may share one
        // English text.
        var english = Json.Read<Dictionary<string, string>>(File.ReadAllText(file))!.ToLookup(text => text.Value, text => text.Key);
        // A label is reported when its text is an English one and none of that text's keys gives
        // the same in the present language. A word that is alike in both languages therefore
        // passes.
        return Scene.Loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.AllInChildren<Label>())
            .Where(label => label.Object.Get<LocalizationForcer>() is null && english.Contains(label.Text))
            .Where(label => english[label.Text].All(key => LocalizationService.Get(key) != label.Text))
            .Select(label => $"{label.Text} in {label.Object.InParents<GenericPopup>()?.Name}");
    }
}
