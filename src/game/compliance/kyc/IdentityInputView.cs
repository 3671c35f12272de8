namespace Game.Compliance;

/// <summary>Asks for the birth date, and for the phone that a code goes to.</summary>
public sealed partial class IdentityInputView : ASubKycView
{
    [Inject] readonly IGameLinksModel links = null!;

    public DateOnly? BirthDate { get => date.Date; set => date.Date = value; }

    /// <summary>Null before there is one.</summary>
    public string? PhoneNumber => phone.Number;

    /// <summary>As the player sees it.</summary>
    public string ShownPhoneNumber => phone.Text;

    public override void Prepare() => ShowLinksAsync().Forget();

    async Task ShowLinksAsync() => terms.Says(LocKeys.Kyc.OtpTerms, await links.GetAsync(LinkType.Terms), await links.GetAsync(LinkType.Privacy));
}
