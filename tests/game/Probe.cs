/*
 * Passes whenever the runner can find and start a test.
 */
using Xunit;
namespace Game.Tests;
public class Probe { [Fact] public void Runs() => Assert.True(true); }
