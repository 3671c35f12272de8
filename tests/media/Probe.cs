/*
 * Passes whenever the test project builds and its runner works.
 */
using Xunit;
namespace Media.Tests;
public class Probe { [Fact] public void Runs() => Assert.True(true); }
