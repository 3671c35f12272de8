using System.Globalization;
using System.Runtime.CompilerServices;
using Xunit;
using Xunit.Sdk;
using Xunit.v3;

// There is one frame loop, one log and one message bus. The order is that of the code: else it would differ from machine to
// machine, and with it what a test finds that another has left behind.
[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: TestCollectionOrderer(typeof(UnorderedTestCollectionOrderer))]
[assembly: TestClassOrderer(typeof(UnorderedTestClassOrderer))]
[assembly: TestMethodOrderer(typeof(UnorderedTestMethodOrderer))]
[assembly: TestCaseOrderer(typeof(UnorderedTestCaseOrderer))]

/// <summary>An app that nobody has used yet speaks the machine's language; tests read English.</summary>
static class EveryMachine
{
    [ModuleInitializer]
    internal static void SpeakEnglish() => CultureInfo.CurrentUICulture = CultureInfo.DefaultThreadCurrentUICulture = new("en");
}
