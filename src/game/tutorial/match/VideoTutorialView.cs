namespace Game.Tutorial;

/// <summary>The screen of the practice match: a machine's, but its picture is a recording, which stops wherever the player has to press something.</summary>
public sealed partial class VideoTutorialView : Component
{
    /// <summary>What a recording may lack at its end.</summary>
    const float ForgivenSeconds = 1;

    [Inject] readonly IPlayerModel playerModel = null!;
    [Inject] readonly IRewardIconsService rewardIcons = null!;
    [Inject] readonly ITutorialFtueAnalytics analytics = null!;

    readonly TaskCompletionSource lost = new();
    GameLobby lobby;
    int attempts;

    // In the order of the lobby, the local player first.
    int[] scores = [], grabsLeft = [];

    /// <summary>Ends when the recording can't be played, or not any further.</summary>
    public Task Lost => lost.Task;

    public IReadOnlyList<RectTransform> Prize => [header.Info.Prize];

    public IReadOnlyList<RectTransform> Time => [header.Info.Timer];

    public IReadOnlyList<RectTransform> Rules => [.. Prize, .. Time, .. header.Object.AllInChildren<MachineHeaderAvatar>().Select(seat => seat.Transform)];

    public void Init(VideoTutorialConfig script, GameLobby players, string rewardCode, int seconds, string videoPath)
    {
        (lobby, grabsLeft, scores) = (players, script.CountGrabs(), new int[ActivityModel.Players.Length]);
        attempts = grabsLeft[0];
        header.SeatPlayers(lobby, playerModel.PlayerId);
        header.Info.SetReward(0, rewardIcons.GetIconForReward(rewardCode, PopupContext.GetBusinessName(this)), rewardCode);
        points.SetBallValues(new GameModel().BallValues);
        Timer.OnTick = header.Info.UpdateTimer;
        Timer.SetUpTimer(seconds);
        ShowStandings(isNews: false);
        settingsButton.Clicked += analytics.Track_FtueSettings;
        video.Prepared += () => picture.PassTexture(video.Texture!);
        video.Failed += _ => lost.TrySetResult();
        video.Open(videoPath);
    }

    /// <summary>Lets go of the file. Its last picture stays.</summary>
    public void CloseRecording() => video.Close();

    public void UpdateRewardAmount(int amount) => header.Info.UpdateRewardAmount(amount);

    /// <summary>Ends after a tap anywhere.</summary>
    public async Task Explain(string text, IReadOnlyList<RectTransform> things, CancellationToken token)
    {
        await guide.Explain(text, LocKeys.Tutorial.TapToContinue, 0, withFinger: false, token, things);
        guide.Hide();
    }

    /// <summary>Ends when the player presses one of them; a finger shows him the first.</summary>
    public async Task Press(string? text, CancellationToken token, params IReadOnlyList<TutorialAction> actions)
    {
        var thing = controls.Find(actions[0]);
        guide.PointAt(thing, text, actions[0] == TutorialAction.Grab ? [thing] : controls.Pad);
        await controls.Press(actions, token);
        guide.Hide();
    }

    public async Task StartMatchCountdown(CancellationToken token)
    {
        await countdown.ShowCountdown(token);
        settingsButton.Object.IsActive = true;
        // From now on the player has to see where the claw hangs.
        guide.Dimming = 0.45f;
    }

    /// <summary>Plays a stretch of the recording. Time and points follow its picture; points that would come after its end come with it.</summary>
    public async Task PlaySegment(TutorialStepModel step, CancellationToken token)
    {
        var timeLeft = Timer.TimeLeft;
        var grabs = new Queue<ActivityModel>(step.Grabs.OrderBy(grab => grab.Delay));
        foreach (var grab in grabs)
            grabsLeft[grab.Seat]--;
        ShowStandings();
        video.Time = step.From;
        video.Play();
        try
        {
            while (video.IsPlaying && video.Time < step.To)
            {
                Follow((float)video.Time - step.From);
                await Wait.NextFrame(token);
            }
        }
        finally
        {
            video.Pause();
        }

        if (video.Time < step.To - ForgivenSeconds)
            throw new InvalidDataException($"The recording ends at {video.Time:0.0} s, its script at {step.To:0.0} s");
        video.Time = step.To;
        Follow(step.To - step.From, isOver: true);

        void Follow(float played, bool isOver = false)
        {
            Timer.TimeLeft = timeLeft - played;
            while (grabs.TryPeek(out var next) && (isOver || next.Delay <= played))
            {
                scores[next.Seat] += grabs.Dequeue().Amount;
                ShowStandings();
            }
        }
    }

    /// <summary>Answers how to come back to how the match stands now.</summary>
    public Action Remember()
    {
        var (time, timeLeft, formerScores, formerGrabs) = (video.Time, Timer.TimeLeft, scores.ToArray(), grabsLeft.ToArray());
        return () =>
        {
            guide.Hide();
            countdown.Hide();
            video.Time = time;
            Timer.AddTime(timeLeft - Timer.TimeLeft, 0);
            (scores, grabsLeft) = (formerScores, formerGrabs);
            ShowStandings(isNews: false);
        };
    }

    /// <param name="isNews">Shows what has changed as it does in a match.</param>
    void ShowStandings(bool isNews = true)
    {
        var players = lobby.Players.Take(scores.Length).Select((player, i) =>
            new ParticipantMetadataModel(new(player.PlayerModel.PlayerId, scores[i], grabsLeft[i], [], Left: false))).ToList();
        if (!isNews)
            header.InitMatchSnapshots(players);
        header.UpdateFromMatchData(players);
        controls.ShowGrabs(grabsLeft[0]);
        attemptsText.Text.Text = $"{LocalizationService.Get(LocKeys.Tutorial.Attempts)} {grabsLeft[0]}/{attempts}";
        attemptsText.At(0, 536, attemptsText.Transform.Rect.Width, 84, Alignment.LowerCenter);
    }
}
