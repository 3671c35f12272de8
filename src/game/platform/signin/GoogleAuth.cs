/*
 * Hands AccountAuth the id google and the label Google, and inherits the rest.
 */
namespace Game.Platform;

public sealed class GoogleAuth() : AccountAuth("google", "Google");
