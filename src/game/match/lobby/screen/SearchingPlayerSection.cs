using Engine;
using Game.Content;
using Game.Profile;
using Game.Session;

namespace Game.Matchmaking;

/// <summary>A player's seat in the lobby. An opponent is nobody in particular until he is revealed.</summary>
public sealed partial class SearchingPlayerSection : Component
{
    IPlayerModel? cachedModel;
    bool isAnonymous;

    public void Setup(IPlayerModel player)
    {
        cachedModel = player;
        isAnonymous = false;
        if (player.Profile is { } profile)
            cosmeticAvatar.Setup(profile);
        playerNickname.Text = player.Profile?.Nickname ?? "";
        playerLevel.Text = StringDatabase.Instance.Get(LocKeys.Match.LevelFormat, player.Level);
        winRate.Text = player.Profile is { Games: > 0 } veteran
            ? StringDatabase.Instance.Get(LocKeys.Match.WinsPercentFormat, (int)MathF.Round((float)veteran.Rate * 100))
            : LocalizationService.Get(LocKeys.Match.FirstPlay);
    }

    public void SetupAnonymous(int seat, IPlayerModel player)
    {
        cachedModel = player;
        isAnonymous = true;
        cosmeticAvatar.Cancel();
        ShowHiddenFace();
        playerNickname.Text = StringDatabase.Instance.Get(LocKeys.Match.OpponentN, seat);
        playerLevel.Text = LocalizationService.Get(LocKeys.Match.LevelUnknown);
        winRate.Text = LocalizationService.Get(LocKeys.Match.WinsUnknown);
        // Loaded now and shown later, the pictures are there when the seat turns.
        player.Profile?.UpdateAvatarCachedSprite().Forget();
        player.Profile?.UpdateBorderCachedSprite().Forget();
    }

    public void Reveal()
    {
        if (cachedModel is not { } player || !isAnonymous)
            return;
        Setup(player);
        Pop();
    }

    public void Clear()
    {
        cachedModel = null;
        isAnonymous = false;
        cosmeticAvatar.Cancel();
        ShowHiddenFace();
        playerNickname.Text = playerLevel.Text = winRate.Text = "";
    }

    void Pop()
    {
        face.Transform.LocalScale = new(0.7f, 0.7f, 1);
        face.Transform.ScaleTo(1, 0.4f, new() { Ease = Ease.OutBack, Owner = this });
    }
}
