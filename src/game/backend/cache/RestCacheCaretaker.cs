/*
 * Moves the originator's snapshot to and from one preference as Base64 text. Save and Load catch
 * their failures and only log them, so trouble with the stored cache does not reach the caller.
 * Clear removes the stored text and leaves the cache in memory as it is.
 */
namespace Game.Backend;

/// <summary>Keeps the snapshot of the cache in the preferences.</summary>
public sealed class RestCacheCaretaker(RestCacheOriginator originator)
{
    const string PrefsKey = "RestCache.ETags";

    public void Save()
    {
        try
        {
            var state = originator.CreateMemento().GetState();
            if (state.Length > 0)
                Preferences.Set(PrefsKey, Convert.ToBase64String(state));
            else
                Preferences.Delete(PrefsKey);
            Preferences.Save();
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[RestCache] failed to save ETag cache: " + failure.Message);
        }
    }

    public void Load()
    {
        try
        {
            var text = Preferences.GetString(PrefsKey);
            if (text.Length > 0)
                originator.Restore(new RestCacheMemento(Convert.FromBase64String(text)));
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[RestCache] failed to load ETag cache: " + failure.Message);
            // Text that could not be restored would fail again at the next Load, so it is thrown
            // away.
            Preferences.Delete(PrefsKey);
        }
    }

    public void Clear()
    {
        Preferences.Delete(PrefsKey);
        Preferences.Save();
    }
}
