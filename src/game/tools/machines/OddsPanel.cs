namespace Game.Tools;

/// <summary>Shows what can be won in a game, and what it costs.</summary>
public readonly record struct ShowMachineOdds(GameModel Model, Action? PlayAction, PushMode PushMode) : IScreenSort;

/// <summary>The table of odds. Nobody says yet what the chances are: only the way into the game stands on it.</summary>
public sealed class OddsPanel : GenericPopup
{
    [Inject] readonly IRewardIconsService rewardIconsService = null!;

    Button play = null!;
    Image costIcon = null!;
    Action? playAction;

    public override string BusinessName => "MachineOdds";

    public override Floor Floor => Floor.Dialogs;

    public static OddsPanel Create()
    {
        var panel = New<OddsPanel>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(panel);
        dialog.TitleKey = LocKeys.U.ChancesToWinBig;
        panel.play = dialog.AddAnswer(Tone.Gold, Alignment.LowerCenter);
        panel.costIcon = Build.Picture(Build.ContentOf(panel.play), "cash").At(60, 0, 84, 84, Alignment.MiddleLeft);
        dialog.AddClose().Clicked += panel.Close;
        return panel;
    }

    protected override void OnReady()
    {
        play.Clicked += () =>
        {
            playAction?.Invoke();
            Close();
        };
        OpenOn<ShowMachineOdds>(message =>
        {
            var game = message.Model;
            playAction = message.PlayAction;
            costIcon.Sprite = rewardIconsService.GetIconForReward(game.CurrencyCode!, BusinessName);
            play.Object.InChildren<Label>()!.Text = MoneyFormatResolver.Format(game.GameCost, game.CurrencyCode!, FormatRequestSource.OddsPanel);
        });
    }
}
