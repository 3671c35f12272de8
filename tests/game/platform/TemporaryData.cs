using Practice.Tests;

namespace Game.Tests.Platform;

/// <summary>A data folder of its own for one test.</summary>
internal sealed class TemporaryData : IDisposable
{
    readonly string before = Application.DataFolder;

    public TemporaryData() => Application.DataFolder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        Native.Reset();
        TestFolder.Delete(Application.DataFolder);
        Application.DataFolder = before;
    }
}
