namespace Game.Machines;

/// <summary>What is played for, and how much time is left.</summary>
public sealed partial class MachineHeaderInfo : Component
{
    const int LastSeconds = 10;

    int amount;
    string currency = "";
    int? shownSeconds;
    double? endsAt;

    public void SetReward(int newAmount, Sprite? icon, string currencyCode)
    {
        currency = currencyCode;
        rewardIcon.Sprite = icon;
        Tween.StopAll(this);
        ShowAmount(newAmount);
    }

    /// <summary>Counts to an amount in hundredths. On the way only whole ones are shown: parts of a gem would flicker by.</summary>
    public void UpdateRewardAmount(int newAmount)
    {
        Tween.StopAll(this);
        Tween.Count(amount, newAmount, 1, value => ShowAmount(value == newAmount ? value : value / 100 * 100), new() { Target = this });
    }

    /// <summary>Shows the time until it is over.</summary>
    public void CountDown(double seconds)
    {
        endsAt = Clock.Now + seconds;
        ShowTime();
    }

    /// <summary>Stops the clock at some seconds.</summary>
    public void UpdateTimer(int seconds)
    {
        endsAt = null;
        ShowSeconds(seconds);
    }

    protected override void OnFrame() => ShowTime();

    void ShowTime()
    {
        if (endsAt is { } end)
            ShowSeconds((int)Math.Max(0, end - Clock.Now));
    }

    void ShowSeconds(int seconds)
    {
        if (seconds == shownSeconds)
            return;
        var isLast = endsAt is not null && seconds <= LastSeconds;
        var isBeat = isLast && shownSeconds > seconds;
        shownSeconds = seconds;
        timerText.Text = $"{seconds:00}";
        timerUnit.Text = LocalizationService.Get(LocKeys.Machine.Timer);
        timerUnit.Object.IsActive = seconds < 100;
        timer.Sprite = MachineBoxes.Timer(isLast);
        (timerText.Style, timerUnit.Style) = isLast ? (LastTime, LastUnit) : (Time, Unit);
        if (!isBeat)
            return;
        GameAudioManager.PlayClip("timer_beat");
        timer.Transform.LocalScale = new(1.12f);
        timer.Transform.ScaleTo(1, 0.35f);
    }

    void ShowAmount(int newAmount)
    {
        amount = newAmount;
        rewardText.Text = MoneyFormatResolver.Format(amount, currency, FormatRequestSource.MachineView);
    }
}
