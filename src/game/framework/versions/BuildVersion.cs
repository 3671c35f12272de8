/*
 * Loads the build number from a built-in file on first use and keeps it; while loading yields
 * null, callers get 0 and the next call tries again.
 */
namespace Toolkit;

public static class BuildVersion
{
    static BuildNumberAsset? cache;

    public static int Get()
    {
        cache ??= BuiltInFiles.Load<BuildNumberAsset>("config/build");
        if (cache is null)
            Debug.Log("Can't Read Build Version File");
        return cache?.BuildNumber ?? 0;
    }

    sealed record BuildNumberAsset(int BuildNumber = 1);
}
