using System.Runtime.CompilerServices;

namespace Game.MainMenu.Arena;

/// <summary>The card of a game: what there is to win, what it costs, and the way in. Pooled; every set-up fills it anew.</summary>
public sealed partial class MachineDummyView : Component
{
    [Inject] readonly IRewardIconsService rewardIconsService = null!;

    readonly Latest imageLoading = new();
    bool lacksImage;

    public GameModel Model { get; private set; } = null!;

    public Action? PlayAction { get; set; }

    /// <summary>Off for a card that only looks in from the side: touches go to what lies behind it.</summary>
    public bool TakesTouches { set => touches.BlocksTouches = value; }

    public void SetupDummy(GameModel model)
    {
        Model = model;
        var code = model.CurrencyCode!;
        machineName.Text = model.DisplayName?.ToUpper(LocalizationService.Culture) ?? "";
        winAmountText.Text = MoneyFormatResolver.Format(model.RewardValue, code, FormatRequestSource.MachineDummy);
        playText.Text = LocalizationService.Get(LocKeys.Machine.Play);
        playCost.Text = MoneyFormatResolver.Format(model.GameCost, code, FormatRequestSource.MachineDummy);
        costImage.Sprite = rewardIconsService.GetIconForReward(code, PopupContext.GetBusinessName(this));
        grabsText.Text = $"{model.GrabCount}";
        timeText.Text = LocalizationService.Get(LocKeys.Machine.SecondsShort, model.Timer);
        expText.Text = "+" + XpFormatResolver.Format(model.Xp);
        ApplyPresentation(model.IsCash);
        LoadHeroImage().Forget();
    }

    protected override void OnEnable()
    {
        // It was hidden before its picture came.
        if (lacksImage)
            LoadHeroImage().Forget();
    }

    protected override void OnDisable() => imageLoading.Stop();

    async Task LoadHeroImage()
    {
        var token = imageLoading.Start();
        heroImage.Enabled = false;
        heroImage.Color = Color.White.WithAlpha(0);
        var askedIn = Clock.Frame;
        imgSpinner.IsActive = lacksImage = true;
        try
        {
            var picture = await Model.GetHeroSprite(token);
            if (picture is null || token.IsCancellationRequested)
                return;
            heroImage.Sprite = Framed($"{Model.ImageUrl} {RuntimeHelpers.GetHashCode(picture)}", picture);
            heroImage.Enabled = true;
            _ = heroImage.FadeTo(1, Clock.Frame == askedIn ? 0 : 0.2f);
            lacksImage = false;
        }
        finally
        {
            // Whatever went wrong, nobody waits any longer.
            if (!token.IsCancellationRequested)
                imgSpinner.IsActive = false;
        }
    }

    void OpenPointsInfo() => Mediator.Raise(new OpenPointsInfo(PushMode.InFront, Model.BallValues));
}
