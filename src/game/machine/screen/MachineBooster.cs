namespace Game.Machines;

/// <summary>One kind of booster that the player may use in this match.</summary>
public sealed partial class MachineBooster : Component
{
    const int MaxUsesPerMatch = 2;

    /// <summary>For so long a use is seen, and none follows it: whoever taps twice has meant one.</summary>
    const float PlaySeconds = 1.2f;

    MatchBoosterModel model = null!;
    IMatchBoostersService matchBoosters = null!;
    bool isAsking, isPlaying, isResting, isEnabled = true;

    /// <summary>The back end has counted a use.</summary>
    public Action<string>? OnBoosterAcked { get; set; }

    public string? BoosterCode => model.Code;

    /// <summary>While the claw is down nothing can be used, and it looks so.</summary>
    public bool IsEnabled
    {
        set
        {
            isEnabled = value;
            Show();
        }
    }

    /// <summary>One that waits for the next drop cannot be used twice for it.</summary>
    public bool IsResting
    {
        set
        {
            isResting = value;
            Show();
        }
    }

    bool HasUsesLeft => model is { IsLocked: false, Available: true, TotalInInventory: > 0, TotalLeftInGame: > 0, TotalUsedInGame: < MaxUsesPerMatch };

    public void Setup(MatchBoosterModel booster, IMatchBoostersService service)
    {
        (model, matchBoosters, isResting) = (booster, service, false);
        icon.Sprite = Build.Art(booster.Code.ToBoosterArt() ?? "extra-grab");
        Show();
    }

    /// <summary>What comes while a use is asked for is older than the answer will be.</summary>
    public void UpdateFromMatchData(MatchBoosterModel booster)
    {
        if (isAsking)
            return;
        model = booster;
        Show();
    }

    async Task UseAsync()
    {
        if (!HasUsesLeft || isAsking)
            return;
        isAsking = true;
        Show();
        var (code, usedBefore) = (model.Code!, model.TotalUsedInGame);
        try
        {
            var user = await matchBoosters.UseBooster(code);
            isAsking = false;
            if (!IsAlive || user.Boosters.Find(booster => booster.Code == code) is not { } answer)
                return;
            UpdateFromMatchData(answer);
            if (answer.TotalUsedInGame <= usedBefore)
                return;
            Play(code);
            OnBoosterAcked?.Invoke(code);
        }
        catch (Exception failure)
        {
            Debug.LogError($"[MachineBooster] Error using booster {code}: {failure.Message}");
        }
        finally
        {
            isAsking = false;
            if (IsAlive)
                Show();
        }
    }

    void Play(string code)
    {
        GameAudioManager.PlayClip(code == ItemCodes.DoubleGrab ? "booster_double_grab" : "booster_extra_grab");
        isPlaying = true;
        Swell(PlaySeconds, () =>
        {
            isPlaying = false;
            Show();
        });
    }
}
