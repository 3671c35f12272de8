/*
 * Finds the permission order through a chain of fallbacks that ends in the built-in list. GetAsync
 * gives the fetch two seconds, then lets Read try the remote value and the app's default value,
 * each with the environment's block before the default block. A list is accepted or rejected as a
 * whole by TryParseSteps. The reasons for rejections collect in one notes list, which becomes part
 * of Detail and decides HasProblems.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game.Session;

public interface IStartupPermissionOrderProvider
{
    /// <summary>Waits a short while for remote configuration. There is always an order.</summary>
    Task<StartupPermissionOrder> GetAsync(CancellationToken token);
}

/// <summary>
/// Reads an order such as {"production": {"android": ["location", "notifications"]}, "default": {...}}: the one for this
/// environment, else the default one; from remote configuration, else from the app's own defaults.
/// </summary>
public sealed class StartupPermissionOrderProvider(IRemoteConfig remoteConfig) : IStartupPermissionOrderProvider
{
    const string REMOTE_KEY = "startup_permission_order", DEFAULT_BLOCK = "default", Platform = "android";
    const int FetchTimeoutSeconds = 2;

    public async Task<StartupPermissionOrder> GetAsync(CancellationToken token)
    {
        var notes = new List<string>();
        if (!await HasFetchedInTime(token))
            notes.Add($"Remote Config did not answer within {FetchTimeoutSeconds} s");
        // Counted after the timeout note, so a slow fetch alone is no configuration problem: 1 > 1
        // is false.
        var withoutProblems = notes.Count;

        // A value that was not fetched is passed over, so that it is not reported as Remote.
        var remote = remoteConfig[REMOTE_KEY] is { IsFetched: true } value ? value.Text : null;
        var found = Read(StartupPermissionOrderSource.Remote, remote, notes)
            ?? Read(StartupPermissionOrderSource.Default, RemoteConfigDefaults.Defaults.GetValueOrDefault(REMOTE_KEY), notes)
            ?? (StartupPermissionOrder.BuiltIn, StartupPermissionOrderSource.BuiltIn, "no list configured");
        return new(found.Steps, found.Source, string.Join("; ", notes.Prepend(found.Place)), notes.Count > withoutProblems);
    }

    static (IReadOnlyList<StartupPermissionStepId> Steps, StartupPermissionOrderSource Source, string Place)? Read(
        StartupPermissionOrderSource source, string? text, List<string> notes)
    {
        // An absent value is normal and leaves no note; only a value that cannot be used does.
        if (string.IsNullOrWhiteSpace(text))
            return null;
        if (Parse(text) is not { } blocks)
        {
            notes.Add($"{source} value is not a JSON object");
            return null;
        }

        foreach (var name in new[] { AppDeclinationManager.AppDeclination.ActiveEnvironment.EnvironmentKey(), DEFAULT_BLOCK })
        {
            var block = name is null ? null : blocks.GetValue(name, StringComparison.OrdinalIgnoreCase);
            // A block without a list for the platform is passed over silently, and a faulty list
            // leaves a note; both lead on to the next block.
            if (block is JObject lists && lists.GetValue(Platform, StringComparison.OrdinalIgnoreCase) is { } list)
            {
                if (TryParseSteps(list, out var steps, out var error))
                    return (steps, source, $"{name} block");
                notes.Add($"{source} {name}.{Platform}: {error}");
            }
            else if (block is not (null or JObject))
            {
                notes.Add($"{source} \"{name}\" is not an object");
            }
        }

        return null;
    }

    static JObject? Parse(string text)
    {
        try
        {
            // Valid JSON of another kind, such as an array, gives null just like text that cannot
            // be parsed.
            return JToken.Parse(text) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// An empty array succeeds with no steps, which is an order to ask nothing. The error text
    /// means something only when the result is false.
    /// </summary>
    static bool TryParseSteps(JToken list, out List<StartupPermissionStepId> steps, out string error)
    {
        (steps, error) = ([], "not a list");
        if (list is not JArray names)
            return false;
        foreach (var name in names)
        {
            var text = name.Type == JTokenType.String ? name.Value<string>()!.Trim() : "";
            // The cast to a nullable type makes a failed search give null; without it the result
            // would be the enum's zero value, Notifications. "att" finds nothing, as it is not in
            // BuiltIn.
            var step = StartupPermissionOrder.BuiltIn.Cast<StartupPermissionStepId?>()
                .FirstOrDefault(id => text.Equals(id.ToString(), StringComparison.OrdinalIgnoreCase));
            error = step is null ? "unknown step " + name.ToString(Formatting.None) : name.ToString(Formatting.None) + " listed twice";
            if (step is not { } known || steps.Contains(known))
                return false;
            steps.Add(known);
        }

        return true;
    }

    async Task<bool> HasFetchedInTime(CancellationToken token)
    {
        using var wait = CancellationTokenSource.CreateLinkedTokenSource(token);
        // A failed fetch or activation also ends the wait, and counts as an answer in time.
        var fetch = Wait.Until(() => remoteConfig is { IsReady: true, RcStatus: RcStatus.FetchingError or RcStatus.ActivationError or RcStatus.Fetched }, wait.Token);
        var first = await Task.WhenAny(fetch, Wait.RealSeconds(FetchTimeoutSeconds, wait.Token));
        // Ends whichever of the two waits is still running. WhenAny does not throw when the caller
        // cancels, so the token is checked separately afterwards.
        wait.Cancel();
        token.ThrowIfCancellationRequested();
        return first == fetch;
    }
}
