namespace Game.Tools;

/// <summary>Gives the profile's part for withdrawals the looks of an identity check, until the back end says how it really is.</summary>
sealed class IdentityPage : IDebugPage
{
    public string Title => "Identity";

    public void Build(DebugPageView view)
    {
        view.AddButton("Show the section", () => Mediator.Raise(new ShowDebugKYCSection()));
        view.AddButton("Hide the section", () => Mediator.Raise(new HideDebugKYCSection()));
        view.AddButton("Approved", () => Mediator.Raise(new EnableApprovedState()));
        view.AddButton("In review", () => Mediator.Raise(new EnableInReviewState()));
        view.AddButton("Not approved", () => Mediator.Raise(new EnableNotApprovedState()));
    }
}
