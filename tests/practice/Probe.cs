/*
 * Passes whenever the tests build and the runner finds them.
 */
using Xunit;
namespace Practice.Tests;
public class Probe { [Fact] public void Runs() => Assert.True(true); }
