/*
 * Runs the lobby screen from the search for opponents to their reveal. A seat fills in two steps:
 * SetupAnonymousSection gives it a player, then LoadSectionAnimationAsync slides it up from below
 * and counts it as arrived. TakeAway undoes both, for ResetView and HideSection. The arrays are
 * indexed by seat, with the local player at 0, and ShowCount and ShowSearch draw from them and
 * from isSearching, so the flags must be set before those are called. RevealAllSectionsAsync then
 * turns the seats that are still anonymous.
 */
namespace Game.Match;

/// <summary>Three seats that fill from below, and what the player is waiting for.</summary>
public sealed partial class MatchmakingView : Component, IMatchmakingView
{
    const string MusicKeyOpponents = "music_lobby", AudioKeyOpponentsStart = "lobby_start", AudioKeyOpponent = "lobby_seat", AudioKeyReveal = "match_found";
    const int BeatsToReveal = 3;
    const float SlideDelay = 1.5f, Overshoot = 20, Suspense = 0.6f, BetweenReveals = 0.3f;

    readonly Latest[] slides = [new(), new(), new()];
    /// <summary>
    /// A seat is taken once a player is assigned to it and has arrived only when its slide is up.
    /// ShowCount sets the second number against the first, or against all seats while the search
    /// runs.
    /// </summary>
    readonly bool[] isTaken = [true, false, false], hasArrived = [true, false, false];
    bool isSearching = true, isCutOff;

    // What is said in place of the search.
    string? state;

    public event Action? CloseClicked;

    /// <summary>
    /// A game without a display name hides the heading and leaves its old texts untouched behind
    /// it.
    /// </summary>
    public void ShowGame(GameModel game)
    {
        heading.IsActive = game.DisplayName is not null;
        if (!heading.IsActive)
            return;
        gameName.Text = game.DisplayName!.ToUpper(LocalizationService.Culture);
        prize.Picture!.Sprite = Build.Art(game.IsCash ? "cash" : "gem");
        prize.Text.Text = MoneyFormatResolver.Format(game.RewardValue, game.CurrencyCode!, FormatRequestSource.ArenaPanel);
        grabs.Text = $"{game.GrabCount}";
        seconds.Text = LocalizationService.Get(LocKeys.Machine.SecondsShort, game.Timer);
    }

    public void UpdateTimerText(bool shown, string text)
    {
        state = shown ? text : null;
        ShowState();
    }

    public void ShowConnectionLost(bool isLost)
    {
        isCutOff = isLost;
        ShowState();
    }

    /// <summary>
    /// A lost connection outranks the state text, which is kept and comes back once the connection
    /// does. The searching text shows only when there is neither.
    /// </summary>
    void ShowState()
    {
        var text = isCutOff ? LocalizationService.Get(LocKeys.Network.ConnectionIssue) : state;
        timerText.Object.IsActive = text is not null;
        searchingText.Object.IsActive = text is null;
        timerText.Text = text ?? "";
    }

    /// <summary>
    /// The flag goes first because both calls below read it. With two seats taken and one arrived,
    /// "1 / 3" becomes "1 / 2", and the search signs of the empty seat fade out.
    /// </summary>
    public void EndSearch()
    {
        isSearching = false;
        for (var seat = 1; seat < Seats; seat++)
            ShowSearch(seat);
        ShowCount();
    }

    /// <summary>
    /// The opponents' seats are emptied before the lobby's players are put in, or TakeAway would
    /// clear the new flags. Players beyond the last seat are left out. Seats filled here still
    /// count as not arrived until their slide has run.
    /// </summary>
    public void ResetView(GameLobby lobby)
    {
        isSearching = true;
        for (var seat = 1; seat < Seats; seat++)
            TakeAway(seat, seconds: 0);
        for (var seat = 0; seat < Math.Min(Seats, lobby.Players.Count); seat++)
        {
            isTaken[seat] = true;
            sections[seat].Setup(lobby.Players[seat].PlayerModel);
        }

        ShowCount();
    }

    /// <summary>
    /// Fills the seat while it is still out of sight. The count is left alone, as it moves when the
    /// slide of LoadSectionAnimationAsync lands.
    /// </summary>
    public void SetupAnonymousSection(int seat, IPlayerModel player)
    {
        if (!IsSeat(seat))
            return;
        isTaken[seat] = true;
        ShowSearch(seat);
        sections[seat].SetupAnonymous(player);
    }

    public void HideSection(int seat)
    {
        if (!IsSeat(seat))
            return;
        TakeAway(seat, seconds: 0.35f);
        ShowCount();
    }

    /// <summary>
    /// The delay is in milliseconds and includes the trembling: 3000 gives three beats of (3 - 0.6)
    /// / 3 = 0.8 seconds, then 0.6 of suspense, so the first seat turns after 3 seconds. The
    /// reveals come on top, 0.3 seconds apart.
    /// </summary>
    public async Task RevealAllSectionsAsync(int delay, CancellationToken token)
    {
        for (var beat = 0; beat < BeatsToReveal; beat++)
        {
            BeatVersus();
            await Wait.Seconds((delay / 1000.0 - Suspense) / BeatsToReveal, token);
        }

        // Picked once, so that the seats that tremble are the same ones that turn, even if a flag
        // changes in between.
        var strangers = sections.Where(section => section.IsAnonymous).ToList();
        strangers.ForEach(stranger => stranger.Tremble(Suspense));
        await Wait.Seconds(Suspense, token);
        GameAudioManager.PlayClip(AudioKeyReveal);
        foreach (var stranger in strangers)
        {
            stranger.Reveal();
            await Wait.Seconds(BetweenReveals, token);
        }
    }

    /// <summary>
    /// Empties the dial that ShowCount fills, hence its text is cleared and its tween stopped
    /// first. The tween takes the full number of seconds before the loop counts it down. For 3
    /// there are beats at 0, 1 and 2 seconds, and the task ends at 3; for 0 there is no beat.
    /// </summary>
    public async Task CountDownAsync(int seconds, CancellationToken token)
    {
        count.Text.Text = "";
        Tween.StopAll(count);
        _ = Tween.Run(1, 0, seconds, value => count.Value = value, new() { Ease = Ease.Linear, Target = count, Owner = this });
        for (; seconds > 0; seconds--)
        {
            BeatVersus();
            await Wait.Seconds(1, token);
        }
    }

    void BeatVersus()
    {
        foreach (var disc in versus.Skip(1))
        {
            disc.Transform.LocalScale = new(1.15f);
            _ = disc.Transform.ScaleTo(1, 0.35f);
        }
    }

    public void SetCloseButtonVisible(bool visible) => closeButton.Object.IsActive = visible;

    /// <summary>
    /// The seat waits 1.5 seconds below, shoots 20 past its place in 0.25 and settles in 0.45. It
    /// counts as arrived at the top of the overshoot, together with the sound, so a slide stopped
    /// before that leaves the count as it was.
    /// </summary>
    public async Task LoadSectionAnimationAsync(int seat)
    {
        if (!IsSeat(seat))
            return;
        // Started before the seat is moved, so that an earlier slide of this seat ends and does
        // not go on to mark it as arrived.
        var slide = slides[seat].Start();
        var rect = sections[seat].Transform;
        // Whoever sat there before may still be on his way out.
        Tween.StopAll(rect);
        rect.AnchoredPosition = Below;
        try
        {
            await rect.MoveTo(new(0, Overshoot), 0.25f, new() { Delay = SlideDelay, Ease = Ease.OutExpo }).End(slide);
            GameAudioManager.PlayClip(AudioKeyOpponent);
            hasArrived[seat] = true;
            ShowCount();
            await rect.MoveTo(Vector2.Zero, 0.45f, new() { Ease = Ease.InExpo }).End(slide);
            // It would shine through when the lobby fades.
            searches[seat].Object.Parent!.IsActive = false;
        }
        catch (OperationCanceledException)
        {
            // Taken away, or called anew.
        }
    }

    public void PlayOpenAudio()
    {
        GameAudioManager.ChangeMusic(MusicKeyOpponents);
        GameAudioManager.PlayClip(AudioKeyOpponentsStart);
    }

    public void PlayRejoinAudio() => GameAudioManager.ChangeMusic(MusicKeyOpponents);

    /// <summary>
    /// With one of three seats there, a running search shows "1 / 3" and a third of the dial. After
    /// EndSearch with two taken and both arrived it is "2 / 2", and the text says that everybody is
    /// here.
    /// </summary>
    void ShowCount()
    {
        var (here, wanted) = (hasArrived.Count(arrived => arrived), isSearching ? Seats : isTaken.Count(taken => taken));
        count.Text.Text = $"{here} / {wanted}";
        searchingText.Text = LocalizationService.Get(here == wanted ? LocKeys.Match.EverybodyHere : LocKeys.Match.SearchingForOpponents);
        // Only one tween may write the dial. The new one starts from the value it finds, so the
        // dial goes on from where it stands.
        Tween.StopAll(count);
        Tween.Run(count.Value, (float)here / wanted, 0.3f, value => count.Value = value, new() { Ease = Ease.OutCubic, Target = count, Owner = this });
    }

    static bool IsSeat(int seat) => seat is >= 0 and < Seats;

    /// <summary>
    /// One height of the view down, measured at each use, so it follows a change of size.
    /// </summary>
    Vector2 Below => new(0, -Transform.Rect.Height);

    /// <summary>
    /// The slide is stopped before the flags are cleared, or it could set hasArrived again. The
    /// section is cleared only when the way down is completed, so the player does not lose his face
    /// while still in view.
    /// </summary>
    void TakeAway(int seat, float seconds)
    {
        slides[seat].Stop();
        isTaken[seat] = hasArrived[seat] = false;
        sections[seat].Transform.MoveTo(Below, seconds, new() { Ease = Ease.InCubic, Completed = sections[seat].Clear });
        // LoadSectionAnimationAsync switched this off when the seat had settled over it.
        searches[seat].Object.Parent!.IsActive = true;
        ShowSearch(seat);
    }

    /// <summary>A seat that stays empty looks like it.</summary>
    void ShowSearch(int seat)
    {
        foreach (var part in new[] { searches[seat], versus[seat] })
        {
            Tween.StopAll(part);
            part.FadeTo(isSearching || isTaken[seat] ? 1 : 0, 0.3f);
        }
    }
}
