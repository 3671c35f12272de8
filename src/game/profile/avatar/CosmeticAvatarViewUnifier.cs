using Engine;
using Game.Session;
using Game.Theme;

namespace Game.Profile;

/// <summary>Shows a player's avatar and border. When the view gets another player before the pictures have come, the newer one stays.</summary>
public sealed class CosmeticAvatarViewUnifier(Face face)
{
    int request;

    public void Setup(ProfileModel profile)
    {
        request++;
        ShowAvatar(profile, request).Forget();
        ShowBorder(profile, request).Forget();
    }

    /// <summary>Pictures still on their way come too late.</summary>
    public void Cancel() => request++;

    async Task ShowAvatar(ProfileModel profile, int thisRequest)
    {
        if (await profile.TryGetAvatarSprite() is { } avatar && thisRequest == request && face.IsAlive)
            face.Show($"{profile.Avatar?.Path} {avatar.GetHashCode()}", avatar);
    }

    async Task ShowBorder(ProfileModel profile, int thisRequest)
    {
        if (await profile.TryGetBorderSprite() is { } border && thisRequest == request && face.IsAlive)
            face.ShowBorder(border);
    }
}
