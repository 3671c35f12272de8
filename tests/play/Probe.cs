/*
 * Passes as soon as the runner can load and start tests here.
 */
using Xunit;
namespace Play.Tests;
public class Probe { [Fact] public void Runs() => Assert.True(true); }
