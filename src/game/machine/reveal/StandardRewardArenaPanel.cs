using Engine;
using FenloLib.AudioLayer;
using FenloLib.NavigationLayer;
using FenloLib.VibrationLayer;
using Game.Content;
using Game.Games;
using Game.Items;
using Game.Machines.MachineSystem;
using Game.Matchmaking;
using Game.Session;
using Game.Shop;
using Game.Ui;
using Toolkit.PoolManagerFolder;

namespace Game.GameFlow;

/// <summary>
/// Shows what the match is played for, and by whom. It is put behind the lobby and begins when it stands on top; when the
/// prize has flown to the machine's screen, the match may begin.
/// </summary>
public sealed partial class StandardRewardArenaPanel : GenericPopup
{
    const float RestSeconds = 0.9f, FlightSeconds = 0.75f;

    static readonly Template<MovableRewardObject> FlyingTemplate = new("Flying prize", MovableRewardObject.Create);

    [Inject] readonly ILobbyService lobbyService = null!;
    [Inject] readonly IMatchmakingService matchmaking = null!;
    [Inject] readonly IMachineController machineController = null!;
    [Inject] readonly IRewardIconsService rewardIconsService = null!;
    [Inject] readonly IPlayerModel playerModel = null!;

    GameModel game = null!;
    bool isToBeRevealed;

    public override string BusinessName => "RewardArena";

    /// <summary>Ends when the screen stands, before its reveal.</summary>
    public Task OnShow(GameModel model, PushMode pushMode)
    {
        game = model;
        isToBeRevealed = true;
        ShowPlayers([.. lobbyService.GetSnapshot().Players.OrderByDescending(player => player.PlayerModel.PlayerId == playerModel.PlayerId)]);
        var currency = game.CurrencyCode ?? ItemCodes.Cash;
        ShowPrize(MoneyFormatResolver.Format(game.RewardValue, currency, FormatRequestSource.ArenaPanel), rewardIconsService.GetIconForReward(currency, BusinessName));
        return NavigationManager.PushAsync(this, pushMode, instant: false);
    }

    public override void PlacedOnTop()
    {
        base.PlacedOnTop();
        // Popups that come and go above it place it on top again.
        if (!isToBeRevealed)
            return;
        isToBeRevealed = false;
        RevealAsync().Forget();
    }

    protected override void OnCreate() => Initialise();

    /// <summary>Whatever fails on the way: the player has paid for this match, so it begins.</summary>
    async Task RevealAsync()
    {
        try
        {
            await PopPrize();
            VibrationManager.Vibrate();
            GameAudioManager.PlayChestReward();
            GameAudioManager.ChangeMusic("music_match");
            await Wait.Seconds(RestSeconds, Object.Destroyed);
            machineController.UpdateRewardAmount(game.RewardValue);
            CloseAsync().Forget();
            await FlyToMachine();
        }
        catch (Exception failure) when (IsAlive)
        {
            Debug.LogException(failure);
            CloseAsync().Forget();
        }

        try
        {
            await matchmaking.AckMatchConfirmReady();
        }
        finally
        {
            machineController.StartGame();
        }
    }

    async Task CloseAsync()
    {
        await NavigationManager.CloseAsync(this, instant: false);
        PoolManager.Return(this);
    }

    async Task FlyToMachine()
    {
        if (machineController.RewardIconRect is not { } target)
            return;
        var flying = PoolManager.InstantiatePooledObject(FlyingTemplate);
        try
        {
            flying.Setup(game.CurrencyCode ?? "", prizePicture.Sprite);
            var icon = flying.Transform;
            icon.LocalScale = prizePicture.Transform.WorldScale * (prizePicture.Transform.Rect.Width / icon.Rect.Width);
            var (from, size) = (prizePicture.Transform.Position, icon.LocalScale.X);
            await Tween.Run(0, 1, FlightSeconds, t =>
            {
                icon.Position = System.Numerics.Vector3.Lerp(from, target.Position, t);
                icon.LocalScale = new(size + (target.WorldScale.X * target.Rect.Width / icon.Rect.Width - size) * t);
            }, new() { Ease = Ease.InOutSine, Owner = flying });
        }
        finally
        {
            PoolManager.Return(flying);
        }
    }
}
