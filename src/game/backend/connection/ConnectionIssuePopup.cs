namespace Game.Backend;

/// <summary>Something is wrong with the line: try again, or leave it. Stands above the loading screen, which may be waiting for its answer.</summary>
public sealed partial class ConnectionIssuePopup : GenericPopup, IConnectionIssueView
{
    public event Action? TryAgainClicked;

    public event Action? CloseClicked;

    public override string BusinessName => "ConnectionIssue";

    public IGenericPopup Popup => this;

    public void SetContent(string title, string message) => (dialog.Title, dialog.Message) = (title, message);
}
