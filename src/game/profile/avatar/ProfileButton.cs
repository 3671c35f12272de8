namespace Game.Profile;

/// <summary>The player's face, level and experience in the header.</summary>
public sealed class ProfileButton(Face face, ProgressBar experience)
{
    readonly CosmeticAvatarViewUnifier cosmeticAvatar = new(face);

    /// <summary>Where won experience flies to.</summary>
    public RectTransform GetUserIcon() => face.Transform;

    public void UpdateValues(IPlayerModel? model)
    {
        if (model?.Profile is not { } profile)
            return;
        experience.Text.Text = $"{LocalizationService.Get(LocKeys.Journey.Lv)} {model.Level}";
        // Nothing is missing at the top level.
        experience.Value = model.ExpForNextLevel > 0 ? (float)model.Exp / model.ExpForNextLevel : model.Level > 0 ? 1 : 0;
        cosmeticAvatar.Setup(profile);
    }
}
