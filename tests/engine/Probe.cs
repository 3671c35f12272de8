/*
 * Passes as soon as the runner can load and start tests.
 */
using Xunit;
namespace Engine.Tests;
public class Probe { [Fact] public void Runs() => Assert.True(true); }
