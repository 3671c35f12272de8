namespace Game.Profile;

/// <summary>How the player would look and be called.</summary>
public sealed partial class EditProfileHeader : Component
{
    /// <summary>An empty one takes the last one away.</summary>
    public void SetError(string message)
    {
        errorText.Text = message;
        ShowError(message.Length > 0);
    }

    public void SetNickname(string nickname) => nicknameText.Text = nickname;
}
