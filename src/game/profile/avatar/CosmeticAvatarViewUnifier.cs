namespace Game.Profile;

/// <summary>Shows a player's avatar and border. When the view gets another player before the pictures have come, the newer one stays.</summary>
public sealed class CosmeticAvatarViewUnifier(Face face)
{
    readonly Latest request = new();
    string? shownPlayer;

    public void Setup(ProfileModel profile)
    {
        // Nobody is seen with another one's face, not even while his own is on its way.
        if (shownPlayer is not null && shownPlayer != profile.PlayerId)
            face.ShowPlain("avatar-hidden");
        shownPlayer = profile.PlayerId;
        var token = request.Start();
        ShowAvatar(profile, token).Forget();
        ShowBorder(profile, token).Forget();
    }

    /// <summary>Pictures still on their way come too late.</summary>
    public void Cancel() => request.Stop();

    async Task ShowAvatar(ProfileModel profile, CancellationToken replaced)
    {
        if (await profile.TryGetAvatarSprite() is { } avatar && !replaced.IsCancellationRequested && face.IsAlive)
            face.Show($"{profile.Avatar?.Path} {avatar.GetHashCode()}", avatar);
    }

    async Task ShowBorder(ProfileModel profile, CancellationToken replaced)
    {
        if (await profile.TryGetBorderSprite() is { } border && !replaced.IsCancellationRequested && face.IsAlive)
            face.ShowBorder(border);
    }
}
