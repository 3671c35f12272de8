/*
 * Shows the player the account that already uses the identity he tried to link.
 * ManageAccountController raises OpenExistingAccount when the back end reports the provider as in
 * use; OnReady ties that message to Show. Create builds the dialog once and keeps the parts that
 * Show fills with each account.
 */
namespace Game.Session;

/// <summary>Shows the player to whom an account belongs already.</summary>
public readonly record struct OpenExistingAccount(PushMode PushMode, ExistingAccountModel Account) : IScreenSort;

public sealed class ExistingUserView : GenericPopup
{
    [Inject] readonly IIconsService iconsService = null!;

    /// <summary>
    /// Set by Create and not by a constructor, so a view made in another way would fail in Show.
    /// </summary>
    Face face = null!;
    CosmeticAvatarViewUnifier cosmetics = null!;
    Label username = null!;
    XpProgressBar experience = null!;

    public override string BusinessName => "ExistingAccount";

    public static ExistingUserView Create()
    {
        var view = New<ExistingUserView>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(view);
        dialog.TitleKey = LocKeys.Profile.ExistingUserFound;
        var well = Build.Box(dialog.Object, Boxes.Well(), "Player").Object;
        well.Add<LayoutElement>(element => element.PreferredSize = new(852, 466));
        view.face = Build.Face(well, "avatar-default", 236, isOwn: false).At(40, 42);
        view.cosmetics = new(view.face);
        view.username = Build.Text(well, "", TextStyles.Black(68).Outlined(), TextAlign.Left).At(316, 110, 496, 100);
        view.experience = XpProgressBar.Create(well, 104).At(0, 30, 772, 104, Alignment.LowerCenter);
        Build.Reading(dialog.Object, "", TextStyles.Reading with { Size = 42 }, TextAlign.Center).Says(LocKeys.Profile.AccountInUse);
        dialog.AddClose().Clicked += view.Close;
        return view;
    }

    protected override void OnReady() => OpenOn<OpenExistingAccount>(message => Show(message.Account));

    void Show(ExistingAccountModel account)
    {
        // The name is null when the model was built without a dto.
        username.Text = account.Username ?? "";
        // The pair is the present level and the next: level 7 gives 7 and 8.
        experience.SetXp((account.Level, account.Level + 1), account.Xp, account.XpToNext);
        face.ShowPlain("avatar-default");
        var profile = new ProfileModel { Avatar = account.Avatar, Border = account.Border };
        // The pictures are put into the profile before Setup receives it.
        profile.TakePicturesFrom(iconsService);
        cosmetics.Setup(profile);
    }
}
