/*
 * Runs the nickname dialog: Show fills and opens it, each change of the text comes back from the
 * validator to SetError, and Confirm hands the text to Confirmed and closes.
 */
namespace Game.Profile;

/// <summary>Lets the player change his nickname; it is judged as he types.</summary>
public sealed partial class EditUsernamePanel : GenericPopup
{
    [Inject] readonly IUniqueUserNameController rules = null!;

    public override string BusinessName => "EditUsername";

    /// <summary>Takes a name that is right.</summary>
    public Action<string>? Confirmed { get; set; }

    public void Show(string nickname, Sprite? avatar, Sprite? border)
    {
        look.Show(avatar, border);
        username.SetWithoutNotify(nickname);
        // The silent set above runs no validator, so the verdict on an earlier text would
        // otherwise stay.
        SetError("");
        OpenAsync().Forget();
    }

    protected override void OnReady()
    {
        username.Initialize(state => SetError(state.ErrorMessage ?? ""), rules.ValidateUsername);
        OnAfterOpen += username.OnSelect;
        username.MainInputField.Submitted += _ => Confirm();
        confirm.Clicked += Confirm;
    }

    void Confirm()
    {
        // Submitting from the field does not pass through the button, so its state is checked here
        // too.
        if (!confirm.Interactable)
            return;
        Confirmed?.Invoke(username.MainInputField.Text);
        Close();
    }
}
