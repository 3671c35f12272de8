/*
 * Runs the support form from the first keystroke to the confirmation. Each change goes through
 * Check, which decides whether the send button works, and SendAsync turns the fields into one
 * ticket. ResetForm begins a new form with a new request id and a new token; it runs at the start,
 * on closing, after a logout and after a successful send.
 */
using System.Text.RegularExpressions;

namespace Game.Profile;

public readonly record struct OpenSupportPanel(PushMode PushMode) : IScreenSort;

/// <summary>The form by which players reach a person.</summary>
public sealed partial class CustomerSupportPanel : GenericPopup
{
    const int LongestMessage = 500;

    [Inject] readonly IEndpointResource endpoints = null!;
    [Inject] readonly IPopupController popupController = null!;

    readonly PlayerCall call = new();

    // One form, from when it is empty until it is sent or given up. What is sent again after a failure counts as the same.
    readonly Latest form = new();
    CancellationToken formEnded;
    Guid requestId;

    public override string BusinessName => "CustomerSupport";

    /// <summary>
    /// Selected is -1 while no reason is chosen, so this also protects the index into
    /// SupportReason.All in SendAsync.
    /// </summary>
    bool IsComplete => reason.Selected >= 0 && TextInputRule.PersonName.IsValid(name.Text) && message.Text.Length > 0 && Email().IsMatch(email.Text);

    protected override void OnReady()
    {
        OpenOn<OpenSupportPanel>();
        // The next player must not read what the last one wrote.
        this.Listen<UserLoggedOut>(_ => ResetForm());
        reason.Chosen += Check;
        foreach (var field in new[] { name, email, message })
            field.Input.Changed += _ => Check();
        email.Input.EditEnded += _ => CheckEmail();
        send.Clicked += () => SendAsync().Forget();
        close.Clicked += () =>
        {
            Close();
            ResetForm();
        };
        ResetForm();
    }

    [GeneratedRegex(@"\A[^@\s]+@[^@\s]+\.[^@\s]+\z")]
    private static partial Regex Email();

    void Check()
    {
        counter.Text = $"{message.Input.Text.Length}/{LongestMessage}";
        send.Interactable = IsComplete;
    }

    /// <summary>
    /// Runs when editing ends, so nobody is corrected while still typing. An empty address shows no
    /// refusal, though it keeps the send button off.
    /// </summary>
    void CheckEmail() =>
        email.Refusal = email.Text.Length == 0 || Email().IsMatch(email.Text) ? null : LocalizationService.Get(LocKeys.Support.EmailInvalid);

    async Task SendAsync()
    {
        if (!IsComplete)
            return;
        var ticket = new SupportTicketRequestDto
        {
            RequestId = requestId.ToString(),
            Type = SupportReason.All[reason.Selected].WireType,
            Message = $"{name.Text}: {message.Text}",
            Email = email.Text,
        };
        // On failure the panel stays open with its texts and its requestId, so the next try
        // carries the same id.
        if (await call.Ask(limit => endpoints.CreateSupportTicket(ticket, limit), formEnded) is not { Success: true })
            return;
        Close();
        ResetForm();
        await popupController.ShowConfirmation(
            LocalizationService.Get(LocKeys.Support.SubmittedTitle), LocalizationService.Get(LocKeys.Support.SubmittedMessage), LocalizationService.Get(LocKeys.Shared.Ok));
    }

    void ResetForm()
    {
        (requestId, formEnded) = (Guid.NewGuid(), form.Start());
        reason.Close();
        reason.Selected = -1;
        foreach (var field in new[] { name, email, message })
        {
            field.Input.Text = "";
            field.Refusal = null;
        }

        // Brings the counter to 0/500 and turns the send button off, whether or not setting the
        // texts has raised Changed.
        Check();
    }
}
