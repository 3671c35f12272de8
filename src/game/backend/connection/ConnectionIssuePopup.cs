using FenloLib.NavigationLayer;

namespace Game.Backend;

/// <summary>Shown beside the screen stack: it must be answered while the spinner is up, too.</summary>
public sealed partial class ConnectionIssuePopup : GenericPopup, IConnectionIssueView
{
    public event Action? TryAgainClicked;

    public event Action? CloseClicked;

    public override string BusinessName => "ConnectionIssue";

    public IGenericPopup Popup => this;

    public void SetContent(string title, string message) => (dialog.Title, dialog.Message) = (title, message);

    protected override void OnCreate() => Initialise();
}
