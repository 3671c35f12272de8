/*
 * Carries an access token with its refresh token, typed "Bearer" by default.
 */
namespace Practice.SignIn;

public sealed record TokenPair(string AccessToken, string RefreshToken, string TokenType = "Bearer");
