using Xunit;

namespace Practice.Tests.Machines;

/// <summary>Tests that keep every core busy run alone, so that the timing of others does not suffer.</summary>
[CollectionDefinition(nameof(BusyTests), DisableParallelization = true)]
public class BusyTests;
