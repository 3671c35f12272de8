/*
 * Tests small helpers that read or dress up text: colour tags, the parts of a token and
 * enumeration values. The last test is about UntilSignOut, whose token is cancelled when
 * OpenLogOut is raised.
 */
using Xunit;

namespace Game.Tests.Framework;

public sealed class UtilitiesTests
{
    /// <summary>
    /// The # may be missing and spaces may surround the value. Short forms double each digit, so
    /// #1234 becomes 11223344, and a missing alpha becomes FF. Orange is passed on by name, and an
    /// empty text gets no tag.
    /// </summary>
    [Theory]
    [InlineData("x", "#f00", "<color=#FF0000FF>x</color>")]
    [InlineData("x", " 0A0B0C ", "<color=#0A0B0CFF>x</color>")]
    [InlineData("x", "#1234", "<color=#11223344>x</color>")]
    [InlineData("x", "Yellow", "<color=#FFEB04FF>x</color>")]
    [InlineData("x", "orange", "<color=orange>x</color>")]
    [InlineData("", "red", "")]
    public void A_text_takes_the_colour_that_is_named(string text, string color, string expected) =>
        Assert.Equal(expected, Colorutilities.Colorize(text, color));

    [Fact]
    public void A_token_is_taken_apart()
    {
        // The header has the _ of base64url and 19 characters without padding, so it must be
        // converted and filled up to 20 before decoding. The signature is left encoded.
        var token = JwtParser.Parse("eyJhIjoiw7_Dv8O_In0.eyJleHAiOjF9.c2ln");
        Assert.Equal(("{\"a\":\"ÿÿÿ\"}", "{\"exp\":1}", "c2ln"), (token.HeaderJson, token.PayloadJson, token.SignatureBase64Url));
        Assert.Equal("", JwtParser.Parse("e30..").PayloadJson);
    }

    /// <summary>
    /// Five characters are a length base64 cannot have, and } is not in its alphabet.
    /// </summary>
    [Theory]
    [InlineData(" ", typeof(ArgumentException))]
    [InlineData("a.b", typeof(FormatException))]
    [InlineData("abcde.e30.", typeof(FormatException))]
    [InlineData("e30.{}}}.", typeof(FormatException))]
    public void What_is_no_token_is_refused(string text, Type error) => Assert.Throws(error, () => { JwtParser.Parse(text); });

    [Fact]
    public void An_enumeration_is_read_from_text()
    {
        // A number parses even if no member has it; only TryParseDefined insists on a member.
        Assert.True(EnumParseUtil.TryParse<LogType>(" 7 ", out _));
        Assert.False(EnumParseUtil.TryParseDefined<LogType>("7", out _));
        Assert.False(EnumParseUtil.TryParseDefined<LogType>("warning", out _));
        Assert.True(EnumParseUtil.TryParseDefined<LogType>("warning", out var type, ignoreCase: true));
        Assert.Equal(LogType.Warning, type);
    }

    [Fact]
    public void Work_that_ends_with_the_session_may_end_other_such_work()
    {
        using UntilSignOut first = new(), second = new(), third = new();
        // Cancelling first disposes second in the middle of the sign-out, and third must be
        // reached nevertheless.
        first.Token.Register(second.Dispose);
        Mediator.Raise(new OpenLogOut());
        Assert.True(third.Token.IsCancellationRequested);
    }
}
