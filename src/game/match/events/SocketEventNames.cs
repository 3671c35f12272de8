/*
 * Names the messages on the player's socket as constants, in one place for sending and listening.
 * Each value is the wire text itself, so a constant may be renamed freely while its string has to
 * match the back end character for character. C# copies a const into the code that uses it, so
 * assemblies built against an old value must be rebuilt after a change.
 */
namespace Game.Match;

/// <summary>Everything that the app and the back end say to each other on the player's socket.</summary>
public static class SocketEventNames
{
    public const string MachineStart = "machine:start";
    public const string MachineControl = "machine:control";
    public const string RoundEnd = "round-end";
    public const string QueueJoin = "queue:join";
    public const string QueueLeave = "queue:leave";
    public const string QueueUpdate = "queue:update";
    public const string QueueReady = "queue:ready";
    public const string QueueConfirm = "queue:confirm";
    public const string QueueMachinesAssigned = "queue:machines:assigned";
    public const string QueueMachinesWaiting = "queue:machines:waiting";
    public const string QueueAborted = "queue:aborted";
    public const string GatewayException = "gateway:exception";
    public const string BusinessException = "business:exception";
    public const string MatchConfirmReady = "match:confirm:ready";
    public const string MatchStarted = "match:started";
    public const string MatchState = "match:state";
    public const string MatchUpdate = "match:update";
    public const string MatchEnded = "match:ended";
    public const string MatchTimesUp = "match:times:up";
    public const string MatchLeave = "match:leave";
    public const string MatchBoosterUse = "booster:use";
    public const string MatchBoosterApplied = "booster:applied";
    public const string MatchMachineUnavailable = "match:machine:unavailable";
    /// <summary>
    /// The spelling follows no single scheme: this one is in camel case, round-end has a hyphen,
    /// and the booster strings lack the match prefix of their constants.
    /// </summary>
    public const string ClaimableOfferAvailable = "claimableOfferAvailable";
    public const string MaintenanceEnabled = "maintenance:enabled";
    public const string MaintenanceDisabled = "maintenance:disabled";
}
