using Game.Tests.Platform;
using Xunit;
using Xunit.Sdk;
using Xunit.v3;

// The app has one log, one message bus and one frame loop, and so have its tests.
[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: AssemblyFixture(typeof(ReadyServer))]
