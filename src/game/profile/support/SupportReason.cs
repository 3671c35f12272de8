namespace Game.Profile;

/// <summary>What a player may write to the support about.</summary>
/// <param name="WireType">How the back end calls it.</param>
public sealed record SupportReason(string LocKey, string WireType)
{
    public static readonly IReadOnlyList<SupportReason> All =
    [
        new(LocKeys.Support.ReasonApplicationCrash, "APPLICATION_CRASH"),
        new(LocKeys.Support.ReasonBugReport, "BUG_REPORT"),
        new(LocKeys.Support.ReasonLoadingStuck, "LOADING_STUCK"),
        new(LocKeys.Support.ReasonPurchaseIssue, "PURCHASE_ISSUE"),
        new(LocKeys.Support.ReasonMatchOutcomeDispute, "MATCH_OUTCOME_DISPUTE"),
        new(LocKeys.Support.ReasonRewardsIssue, "REWARDS_ISSUE"),
        new(LocKeys.Support.ReasonFeedbackSuggestion, "FEEDBACK_SUGGESTION"),
        new(LocKeys.Support.ReasonOther, "OTHER"),
    ];
}
