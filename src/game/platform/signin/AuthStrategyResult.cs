/*
 * Pairs the user a strategy signed in with the profile to show.
 */
namespace Game.Platform;

public sealed record AuthStrategyResult(IdentityUser User, SignInProfile Profile);
