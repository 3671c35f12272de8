/*
 * Lets a test play the server and the camera of a match: one object serves as socket, stream
 * factory and stream. Handlers that the app registers are kept by message name, and Say and Ask
 * call them; ShowPicture, LosePicture and LoseConnection raise the events of the stream and the
 * socket. What the app emits goes by name into Sent, and Answer may supply the reply. Play first
 * calls Open for lobby, queue and machine, then takes the machine over, announces the match and
 * starts the game.
 */
using Autofac;

// A match: this object says what the server and the machine's camera would say.
sealed partial class SampleApp : IPlayerSocketService, IStreamConnectionFactory, IStreamConnection
{
    public const string MatchId = "match", Own = "sample", Cat = "cat", Robot = "robot";

    static readonly string[] boosters = ["EXTRA_GRAB", "NEXT_GRAB_MULTIPLIER", "FREEZE", "INK_SPLASH", "TIME_OFF"];

    /// <summary>
    /// A name can have several handlers, called in the order they were added; ackHandlers keeps one
    /// for a name, and a later one takes its place.
    /// </summary>
    readonly Dictionary<string, List<Action<string?>>> handlers = [];
    readonly Dictionary<string, Action<string?, Func<Task>>> ackHandlers = [];

    public event Action? Connected;
    public event Action? Disconnected;
    public event Action? OnRestarting;
    public event Action? OnReady;
    public event Action<string>? OnUnavailable;
    public event Action<Texture>? OnVideoFrame;

    /// <summary>
    /// Takes subscribers and drops them, as do the two events below: the interface demands them,
    /// but nothing here raises them.
    /// </summary>
    event Action? IStreamConnection.OnConnected
    {
        add { }
        remove { }
    }

    event Action<StreamMode>? IStreamConnection.OnModeChanged
    {
        add { }
        remove { }
    }

    event Action<StreamStatsSample>? IStreamConnection.OnStats
    {
        add { }
        remove { }
    }

    public GameModel Game { get; } = new() { CurrencyCode = "CASH", RewardValue = 2500, GrabCount = 5 };

    public (string Id, string Name)[] Opponents { get; set; } = [(Cat, "MissClaw"), (Robot, "Bolt_77")];

    /// <summary>What the app has said, with the direction of a claw command.</summary>
    public List<string> Sent { get; } = [];

    /// <summary>The back end's answers; without one a command is fine at once.</summary>
    public Func<string, Task<object?>>? Answer { get; set; }

    public int Restarts { get; private set; }

    /// <summary>Machines whose picture somebody watches.</summary>
    public int OpenStreams { get; private set; }

    /// <summary>
    /// Stays true even after LoseConnection, which raises Disconnected and changes no state.
    /// </summary>
    public bool IsConnected => true;
    public StreamMode ActiveMode => StreamMode.WebRtc;

    /// <summary>How long the picture has stood still.</summary>
    public double StillSeconds { get; set; }

    public IMatchStage Stage => Container.Resolve<IMatchStage>();
    public MachinePanel Screen => Scene.FindFirst<MachinePanel>()!;

    /// <summary>The prize has been seen, the clock runs, and the first grab is open.</summary>
    public void Play(int seconds, params object[] participants)
    {
        Open();
        var machine = Container.Resolve<IMachineController>();
        machine.TakeOver();
        machine.UpdateRewardAmount(Game.RewardValue);
        // Reaches only handlers registered by now, since Say stores nothing for later listeners;
        // so Open and the take-over come first.
        Say("match:started", Table(seconds, participants));
        machine.StartGame();
    }

    public void Open()
    {
        Container.Resolve<ILobbyService>().CreateNewLobby(0, [new(Player, Game.GrabCount, 0), .. Opponents.Select(one => Opponent(one.Id, one.Name))], Game);
        Container.Resolve<IMatchmakingService>().JoinQueue("queue").Forget();
        Stage.OpenMachine(new MachineStreamModel(MachineStreamType.WebRtc, "m1", "live", "ws://127.0.0.1/", null));
    }

    public void Say(string name, object? content)
    {
        // Loops over a copy, because a handler may call On or Off for the same name, and changing
        // the list during the loop would throw. A name without handlers does nothing.
        foreach (var handler in handlers.GetValueOrDefault(name, []).ToArray())
            handler(Json.Write(content));
    }

    /// <summary>Says something that wants an answer.</summary>
    public void Ask(string name, Func<Task> answer) => ackHandlers[name](null, answer);

    public static object Table(int seconds, params object[] participants) =>
        new { matchId = MatchId, endsAt = DateTimeOffset.UtcNow.AddSeconds(seconds).ToUnixTimeMilliseconds(), participants };

    /// <summary>
    /// Lists all five boosters, whatever is passed in own. ("FREEZE", 1, 3) gives 1 used, 2 - 1 = 1
    /// left and 3 in the inventory; a code not in own finds the default tuple, hence 0 used, 2 left
    /// and 0 owned.
    /// </summary>
    public static object Participant(string player, int score, int grabs, params (string Code, int Used, int Owned)[] own) => new
    {
        playerId = player,
        score,
        grabsRemaining = grabs,
        boosters = boosters.Select(code => new
        {
            code,
            status = code == "TIME_OFF" ? "locked" : "unlocked",
            available = true,
            totalUsedInGame = own.FirstOrDefault(one => one.Code == code).Used,
            totalLeftInGame = 2 - own.FirstOrDefault(one => one.Code == code).Used,
            totalInInventory = own.FirstOrDefault(one => one.Code == code).Owned,
        }),
    };

    public void ShowPicture(Texture picture)
    {
        OnReady?.Invoke();
        OnVideoFrame?.Invoke(picture);
    }

    public void LoseConnection() => Disconnected?.Invoke();

    public void LosePicture() => OnUnavailable?.Invoke("tried in vain");

    void IPlayerSocketService.On(string name, Action<string?> handler) => (handlers.TryGetValue(name, out var heard) ? heard : handlers[name] = []).Add(handler);

    void IPlayerSocketService.Off(string name, Action<string?> handler) => handlers.GetValueOrDefault(name)?.Remove(handler);

    void IPlayerSocketService.OnWithAck(string name, Action<string?, Func<Task>> handler) => ackHandlers[name] = handler;

    /// <summary>
    /// Removes whatever is registered under the name, without comparing the handler.
    /// </summary>
    void IPlayerSocketService.OffWithAck(string name, Action<string?, Func<Task>> handler) => ackHandlers.Remove(name);

    void IPlayerSocketService.Emit(string name, params object[] data) => Sent.Add(name);

    async Task<T?> IPlayerSocketService.EmitWithAck<T>(string name, params object[] data)
        where T : default
    {
        // A claw move is noted by its control key, so that Sent tells the directions apart; Answer
        // gets this same text in the next line, not the message name.
        Sent.Add(data is [Game.JentriControls.MoveRequestDto move] ? move.Payload.ControlKey : name);
        // The cast demands that Answer's result really is a T; another type throws in the app's
        // awaiting call.
        return Answer is null ? Json.Read<T>("""{"ok": true}""") : (T?)await Answer(Sent[^1]);
    }

    void IPlayerSocketService.Reconnect()
    {
        Sent.Add("reconnect");
        Connected?.Invoke();
    }

    Task IPlayerSocketService.WaitForConnection(CancellationToken token) => Task.CompletedTask;

    public bool CanPlay { get; set; } = true;

    IStreamConnection IStreamConnectionFactory.Create(MachineStreamModel stream, Func<string?>? matchId)
    {
        // Each stream is this same object, so events and Restarts are shared by all; only this
        // count, lowered in Dispose, tells how many are open.
        OpenStreams++;
        return this;
    }

    void IStreamConnection.Restart()
    {
        Restarts++;
        OnRestarting?.Invoke();
    }

    void IStreamConnection.Update()
    {
    }

    void IDisposable.Dispose() => OpenStreams--;

    static LobbyPlayer Opponent(string art, string name)
    {
        // The id doubles as the avatar's path and picture name: "cat" needs the art "avatar-cat".
        var profile = new ProfileModel { PlayerId = art, Nickname = name, Avatar = new ThemeSelection { Path = art }, Games = 48, Wins = 21, Rate = 0.44 };
        profile.SetAvatarSpriteDelegate((_, _) => Task.FromResult(Build.Art("avatar-" + art)));
        var opponent = new PlayerModel();
        opponent.SetProfileModel(profile);
        opponent.SetLevelModel(new PlayerLevelModel { CurrentLevel = 12 });
        return new LobbyPlayer(opponent, 5, 0);
    }
}
