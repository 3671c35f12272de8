using System.Runtime.CompilerServices;
using Practice.Tests;

/// <summary>Each run has a data folder of its own: it finds nothing that another has left there, or is just writing.</summary>
static class OwnData
{
    [ModuleInitializer]
    internal static void Create()
    {
        var folder = Application.DataFolder = Directory.CreateTempSubdirectory("sample-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try
            {
                TestFolder.Delete(folder);
            }
            catch (Exception)
            {
                // Here it would make a failure of a run in which all went well.
            }
        };
    }
}
