/*
 * Splits a token at its dots and decodes header and payload into JSON text, while the signature
 * stays encoded.
 */
using System.Buffers.Text;
using System.Text;

namespace FenloLib;

/// <summary>Reads a JSON web token without checking its signature.</summary>
public static class JwtParser
{
    public readonly record struct ParsedJwt(string HeaderJson, string PayloadJson, string SignatureBase64Url);

    public static ParsedJwt Parse(string? jwt)
    {
        if (string.IsNullOrWhiteSpace(jwt))
            throw new ArgumentException("JWT is null/empty.", nameof(jwt));
        var parts = jwt.Split('.');
        // Split keeps empty pieces, so "a..b" still counts as three parts.
        if (parts.Length != 3)
            throw new FormatException($"Invalid JWT format. Expected 3 parts, got {parts.Length}.");
        return new(Encoding.UTF8.GetString(Base64UrlDecode(parts[0])), Encoding.UTF8.GetString(Base64UrlDecode(parts[1])), parts[2]);
    }

    /// <summary>
    /// Four characters carry three bytes, so one left over, as in "abcde", holds only 6 bits and
    /// can't form a byte.
    /// </summary>
    public static byte[] Base64UrlDecode(string text) =>
        text.TrimEnd('=').Length % 4 == 1 ? throw new FormatException("Invalid Base64URL length.") : Base64Url.DecodeFromChars(text);
}
