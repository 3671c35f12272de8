/*
 * Takes a player's birth date, data and photo through their checkpoints, with the verdicts read
 * from the SwitchBoard. A data check that failed with "no_match" opens StartPhoto, whose id leads
 * back to the player through PlayerOfPhoto. FinishPhotoAsync notes how the photo went and lets
 * DecideAsync give the verdict, which can complete the data checkpoint too. The ids live in memory
 * but the states in Checkpoints, so DecideAllDue can take up open verdicts after a restart.
 */
using System.Text.Json;
using Practice.Control;
using Practice.Rules;

namespace Practice.Identity;

/// <summary>Checks who a player is. The verdict is the tester's; what was sent is not kept.</summary>
public sealed class IdentityDesk(Checkpoints checkpoints, SwitchBoard switches, TimeProvider clock)
{
    const int LegalAge = 18;

    readonly Dictionary<string, string> photoChecks = [];

    public void SetBirthDate(string playerId, DateOnly date)
    {
        var today = DateOnly.FromDateTime(clock.GetUtcNow().UtcDateTime);
        // The day is taken in UTC. Whoever turns 18 today passes; whoever turns 18 tomorrow is
        // refused.
        if (date > today.AddYears(-LegalAge))
            throw new Refusal(2400, "You have to be 18 or older to play for cash.");

        var value = date.ToString("O");
        // Once the data is verified the date is fixed, but sending the same one again is accepted.
        // "O" always writes a date the same way, so comparing the texts compares the dates.
        if (checkpoints.Find(playerId, Checkpoints.Data)?.Status == "completed" && checkpoints.Find(playerId, Checkpoints.BirthDate)?.Value != value)
        {
            throw new Refusal(2429, "Your date of birth is verified already");
        }

        checkpoints.Set(playerId, Checkpoints.BirthDate, "completed", value);
    }

    public void CheckData(string playerId)
    {
        if (checkpoints.Find(playerId, Checkpoints.Data)?.Status == "completed")
            throw new Refusal(2415, "You are verified already");

        var wish = switches.Current.Identity;
        // An object is handed to the app as the details of the refusal. No checkpoint changes, so
        // the player can send his data again.
        if (wish.ValueKind == JsonValueKind.Object)
            throw new Refusal(2419, "Some of this does not match", wish);

        var verdict = wish.ToString();
        if (verdict == "completed")
        {
            checkpoints.Set(playerId, Checkpoints.Data, "completed");
            return;
        }

        // Stored before the throw, so the refusal is remembered. "photo" is stored as "no_match",
        // the one reason for which StartPhoto opens; the two differ only in the code that the app
        // gets, 2418 or 2416.
        checkpoints.Set(playerId, Checkpoints.Data, "failed", reason: verdict == "photo" ? "no_match" : verdict);
        throw verdict switch
        {
            "photo" => new Refusal(2418, "Please show an identity document"),
            "no_match" => new Refusal(2416, "Please show an identity document"),
            "legal" => new Refusal(2417, "You cannot play for cash"),
            "duplicated" => new Refusal(2427, "This is another player"),
            _ => new Refusal(2426, "The number could not be checked"),
        };
    }

    /// <summary>Answers with the unguessable name of the page where the photo is taken.</summary>
    public string StartPhoto(string playerId)
    {
        if (checkpoints.Find(playerId, Checkpoints.Photo)?.Status == "completed")
            throw new Refusal(2424, "Your document is verified already");
        if (checkpoints.Find(playerId, Checkpoints.Data) is not { Status: "failed", Reason: "no_match" })
            throw new Refusal(2423, "No document is needed now");

        var check = Guid.NewGuid().ToString();
        lock (photoChecks)
            photoChecks[check] = playerId;
        checkpoints.Set(playerId, Checkpoints.Photo, "pending", "created");
        return check;
    }

    public string? PlayerOfPhoto(string check)
    {
        lock (photoChecks)
            return photoChecks.GetValueOrDefault(check);
    }

    /// <summary>The photo service is done at once; the verdict takes its time.</summary>
    public async Task FinishPhotoAsync(string playerId, bool isComplete)
    {
        // Only a pending photo can be finished, so a call that comes after the verdict changes
        // nothing.
        if (checkpoints.Find(playerId, Checkpoints.Photo)?.Status != "pending")
            return;
        if (!isComplete)
        {
            // The status stays pending but the value is not "complete", so WaitingForVerdict
            // passes over it, and StartPhoto can begin anew.
            checkpoints.Set(playerId, Checkpoints.Photo, "pending", "failed");
            return;
        }

        // Written before the wait, so that a restart in the middle finds the player through
        // WaitingForVerdict.
        checkpoints.Set(playerId, Checkpoints.Photo, "pending", "complete");
        await DecideAsync(playerId);
    }

    /// <summary>Whoever waited for a verdict when the server stopped gets it now.</summary>
    public void DecideAllDue()
    {
        // Not awaited: the waits run side by side, each for its full length again.
        foreach (var playerId in checkpoints.WaitingForVerdict())
            _ = DecideAsync(playerId);
    }

    async Task DecideAsync(string playerId)
    {
        await Task.Delay(TimeSpan.FromSeconds(switches.Current.PhotoVerdictSeconds), clock);
        // Read after the wait, so a verdict that is switched meanwhile counts.
        var verdict = switches.Current.PhotoVerdict;
        checkpoints.Set(playerId, Checkpoints.Photo, verdict, "complete");
        // A good photo makes up for the failed data check; without this IsVerified would stay
        // false.
        if (verdict == "completed")
            checkpoints.Set(playerId, Checkpoints.Data, "completed");
    }
}
