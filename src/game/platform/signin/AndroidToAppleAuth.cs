/*
 * Hands AccountAuth the id apple and the label Apple, and inherits the rest.
 */
namespace Game.Platform;

public sealed class AndroidToAppleAuth() : AccountAuth("apple", "Apple");
