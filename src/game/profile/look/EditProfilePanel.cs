/*
 * Runs the edit page. Picks are held as pending values beside the saved profile, and the Current
 * properties prefer a pick to what is saved. They arrive from the list through ItemClicked and
 * from the name panel through Confirmed, and each one updates the header. Save sends name, avatar
 * and border together; the page closes only after success with a unique name, otherwise Explain
 * shows the reason and the picks stay.
 */
namespace Game.Profile;

/// <summary>Where the player picks an avatar, a frame and a name. Nobody else sees them before he saves.</summary>
public sealed partial class EditProfilePanel : ScreenView
{
    /// <summary>
    /// How long a successful save waits for the refreshed profile before the page closes anyway.
    /// </summary>
    static readonly TimeSpan refreshPatience = TimeSpan.FromSeconds(5);

    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly IProfileResource profileResource = null!;
    [Inject] readonly IPlayerBehaviorAnalytics analytics = null!;

    readonly PlayerCall call = new();

    // What was picked since the page was opened.
    string? confirmedNickname;
    (string Code, Sprite? Picture)? pendingAvatar, pendingBorder;

    public override string BusinessName => "EditProfile";

    ProfileModel Profile => playerManager.ModelReadonly.Profile ?? new ProfileModel();

    string CurrentNickname => confirmedNickname ?? Profile.Nickname ?? "";

    /// <summary>
    /// A picked avatar whose picture has not come yet has null here, so the saved one is shown
    /// until ItemClicked comes again with the picture.
    /// </summary>
    Sprite? CurrentAvatarSprite => pendingAvatar?.Picture ?? Profile.CachedAvatar;

    Sprite? CurrentBorderSprite => pendingBorder?.Picture ?? Profile.CachedBorder;

    protected override void OnReady()
    {
        OpenOn<OpenEditProfile>(_ => Show());
        this.Listen<UserLoggedOut>(_ => populator.Clear());
        // Each turn of the loop has its own i, so each handler keeps the index of its tab.
        foreach (var (i, tab) in tabs.All.Index())
            tab.Button.Clicked += () => ShowCategory((CustomizationCategory)i);
        populator.ItemClicked += OnSelectionChanged;
        // The values are read at the click, so the name panel opens with the latest picks.
        header.EditNicknameButton.Clicked += () => usernamePanel.Show(CurrentNickname, CurrentAvatarSprite, CurrentBorderSprite);
        usernamePanel.Confirmed = OnNicknameConfirmed;
        // A name that was refused can be another one now.
        usernamePanel.OnBeforeClose += () => saveButton.Interactable = true;
        saveButton.Clicked += () => SaveAsync().Forget();
    }

    /// <summary>
    /// The picks go first, because the look and the name set afterwards are read through them.
    /// </summary>
    void Show()
    {
        (confirmedNickname, pendingAvatar, pendingBorder) = (null, null, null);
        header.Look.Show(CurrentAvatarSprite, CurrentBorderSprite);
        header.SetNickname(CurrentNickname);
        header.SetError("");
        saveButton.Interactable = true;
        tabs.Choose(0, instant: true);
        ShowCategory(CustomizationCategory.Avatars);
    }

    void ShowCategory(CustomizationCategory category) => populator.ShowCategory(category).Forget();

    /// <summary>
    /// Comes without a tap too: the list reports the chosen item whenever it is filled and again
    /// when its picture is loaded. A pending value can therefore be just what the player wears
    /// already, while a category that was never opened stays null.
    /// </summary>
    void OnSelectionChanged(CustomizationCategory category, CustomizationItem item)
    {
        if (category == CustomizationCategory.Avatars)
            pendingAvatar = (item.Code, item.Sprite);
        else
            pendingBorder = (item.Code, item.Sprite);
        header.Look.Show(CurrentAvatarSprite, CurrentBorderSprite);
        // What was refused may have been the other picture.
        header.SetError("");
        saveButton.Interactable = true;
    }

    void OnNicknameConfirmed(string nickname)
    {
        confirmedNickname = nickname;
        header.SetNickname(nickname);
        header.SetError("");
    }

    async Task SaveAsync()
    {
        // A pick, else the saved code, else an empty string. Both are fixed before the call, so a
        // tap during it does not change what is sent.
        var (avatar, border) = (pendingAvatar?.Code ?? Profile.Avatar?.Code ?? "", pendingBorder?.Code ?? Profile.Border?.Code ?? "");
        var answer = await call.Ask(limit => UpdateProfile(CurrentNickname, avatar, border, limit), Object.Destroyed, Explain);
        // Success alone is not enough: a name that is not unique also comes back as a success, and
        // UpdateProfile has explained it by then. The page stays open with its picks.
        if (answer is not { Success: true, Data.HasUniqueUsername: true })
            return;
        analytics.Track_ProfileNameChange();
        analytics.Track_ProfileCosmeticChange();
        Close();
    }

    async Task<Response<UpdateProfileModel>> UpdateProfile(string nickname, string avatar, string border, CancellationToken limit)
    {
        var answer = await profileResource.UpdateProfile(nickname, avatar, border, limit);
        // The refresh belongs to the call, so the page does not close before it is over or its
        // patience has run out.
        if (answer is { Success: true, Data.HasUniqueUsername: true })
            await playerManager.RefreshProfile().IsOverWithin(refreshPatience, "the profile with the new look");
        else if (answer.Success)
            Explain(answer);
        return answer;
    }

    bool Explain(Response<UpdateProfileModel> answer)
    {
        // A message of nothing but spaces counts as none and gives way to the general text.
        header.SetError(string.IsNullOrWhiteSpace(answer.ErrorMessage) ? LocalizationService.Get(LocKeys.Profile.UpdateFailed) : answer.ErrorMessage);
        // Whoever got no answer may ask again at once. He may have his new look all the same.
        saveButton.Interactable = answer.IsUnanswered;
        // The update may have gone through although its answer was lost, so the profile is fetched
        // again without holding up the page.
        if (answer.IsUnanswered)
            playerManager.RefreshProfile().Forget();
        return true;
    }
}
