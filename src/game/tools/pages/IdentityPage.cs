namespace Game.Tools;

/// <summary>Gives the profile's part for withdrawals the looks of an identity check, until the back end says how it really is, and plays the check without one.</summary>
sealed class IdentityPage(DebugKycResource script) : IDebugPage
{
    public string Title => "Identity";

    public void Build(DebugPageView view)
    {
        view.AddButton("Show the section", () => Mediator.Raise(new ShowDebugKYCSection()));
        view.AddButton("Hide the section", () => Mediator.Raise(new HideDebugKYCSection()));
        view.AddText("", "What the back end says of the check comes before these three: let its answer fail to see them.");
        view.AddButton("Approved", () => Mediator.Raise(new EnableApprovedState()));
        view.AddButton("In review", () => Mediator.Raise(new EnableInReviewState()));
        view.AddButton("Not approved", () => Mediator.Raise(new EnableNotApprovedState()));
        view.AddButton("Let a script answer the check until the game ends", () =>
        {
            script.IsOn = true;
            view.Rebuild();
        }, enabled: !script.IsOn);
    }
}
