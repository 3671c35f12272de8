/*
 * Runs the machine screen against this one object, which Configure registers as the player's
 * socket, the source of streams, the frame rate limiter and the deposit gate. The app's handlers
 * are kept by message name; Say and Ask call them as the back end would, and what the app emits is
 * noted in Sent. The stream works likewise: Create returns this object, and ShowPicture,
 * LosePicture and LoseConnection raise its events. Open has to come before any message, since
 * handlers must be there to be called; Play does this itself and goes on to a running game.
 */
using Autofac;
using Engine;
using Game.Backend;
using Game.Content;
using Game.Games;
using Game.Machines;
using Game.Machines.MachineSystem;
using Game.Matchmaking;
using Game.Session;
using Game.Shop;
using Game.Sockets;
using Game.Theme;
using Game.Ui;
using Game.Video;
using Newtonsoft.Json;
using Toolkit.PoolManagerFolder;

/// <summary>The app at a machine, whose back end and camera are this object: it says what they would say. For pictures and tests.</summary>
sealed class SampleMatch : SceneScope, IPlayerSocketService, IStreamConnectionFactory, IStreamConnection, IStreamFrameRateLimiter, IGuestDepositGate, IDisposable
{
    /// <summary>
    /// The player ids serve as names too: Own equals the PlayerId of SamplePlayer, and an
    /// opponent's id picks its drawing, "avatar-cat" for Cat.
    /// </summary>
    public const string MatchId = "match", Own = "sample", Cat = "cat", Robot = "robot";

    /// <summary>
    /// The boosters that Participant lists for every player, in this order.
    /// </summary>
    static readonly string[] boosters = ["EXTRA_GRAB", "NEXT_GRAB_MULTIPLIER", "FREEZE", "INK_SPLASH", "TIME_OFF"];

    /// <summary>
    /// One handler for each name: a second On for the same name replaces the first.
    /// </summary>
    readonly Dictionary<string, Action<string?>> handlers = [];
    readonly Dictionary<string, Action<string?, Func<Task>>> ackHandlers = [];

    public event Action? Disconnected;
    public event Action? OnRestarting;
    public event Action? OnReady;
    public event Action<string>? OnUnavailable;
    public event Action<Texture>? OnVideoFrame;

    /// <summary>
    /// Subscribers are dropped, because IsConnected is true from the start and no connecting is
    /// ever announced.
    /// </summary>
    event Action IPlayerSocketService.Connected
    {
        add { }
        remove { }
    }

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

    /// <summary>
    /// Read by Open when it creates the lobby, so it has to be changed before that.
    /// </summary>
    public (string Id, string Name)[] Opponents { get; set; } = [(Cat, "MissClaw"), (Robot, "Bolt_77")];

    /// <summary>What the app has said, with the direction of a claw command.</summary>
    public List<string> Sent { get; } = [];

    /// <summary>The pictures of the back end are there when it ends.</summary>
    public Task Pictures { get; set; } = Task.CompletedTask;

    /// <summary>The back end's answers; without one a command is fine at once.</summary>
    public Func<string, Task<object?>>? Answer { get; set; }

    public int Restarts { get; private set; }
    public bool IsConnected => true;
    public StreamMode ActiveMode => StreamMode.WebRtc;

    public IMatchStage Stage => Container.Resolve<IMatchStage>();
    /// <summary>
    /// Searched for in the scene on each use, so it is only there once the machine has been opened.
    /// </summary>
    public MachinePanel Screen => Scene.FindFirst<MachinePanel>()!;

    /// <summary>The prize has been seen, the clock runs, and the first grab is open.</summary>
    public void Play(int seconds, params object[] participants)
    {
        Open();
        var machine = Container.Resolve<IMachineController>();
        // The order is that of a real game: take over the machine, set the prize, let the back end
        // announce the start with its table, then start.
        machine.TakeOver();
        machine.UpdateRewardAmount(Game.RewardValue);
        Say("match:started", Table(seconds, participants));
        machine.StartGame();
    }

    public void Open()
    {
        // The player comes first in the lobby and the opponents follow in their own order. It is
        // created before the queue is joined and the machine opened.
        Container.Resolve<ILobbyService>().CreateNewLobby(0, [new(Container.Resolve<SamplePlayer>(), Game.GrabCount, 0), .. Opponents.Select(one => Opponent(one.Id, one.Name))], Game);
        // Not awaited, so Open returns without waiting for the queue.
        Container.Resolve<IMatchmakingService>().JoinQueue("queue").Forget();
        Stage.OpenMachine(Game, new MachineStreamModel(MachineStreamType.WebRtc, "m1", "live", "ws://127.0.0.1/", null));
    }

    /// <summary>
    /// The content goes through JSON, so the handler parses text as it would from a socket. A name
    /// that was never subscribed throws KeyNotFoundException; one that was given up with Off is
    /// silently ignored.
    /// </summary>
    public void Say(string name, object? content) => handlers[name](JsonConvert.SerializeObject(content));

    /// <summary>Says something that wants an answer.</summary>
    public void Ask(string name, Func<Task> answer) => ackHandlers[name](null, answer);

    /// <summary>
    /// The end is a moment in Unix milliseconds, counted from the time of this call, so a table
    /// made early has less time left when it is said.
    /// </summary>
    public static object Table(int seconds, params object[] participants) =>
        new { matchId = MatchId, endsAt = DateTimeOffset.UtcNow.AddSeconds(seconds).ToUnixTimeMilliseconds(), participants };

    /// <summary>
    /// Boosters missing from own fall back to a default tuple, which gives 0 used, 2 left and 0
    /// owned. With ("FREEZE", 1, 3) that booster has 1 used, 1 left and 3 in the inventory. More
    /// than 2 used would make the number left negative.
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
        // The stream is reported ready before its first frame, on every call.
        OnReady?.Invoke();
        OnVideoFrame?.Invoke(picture);
    }

    public void LoseConnection() => Disconnected?.Invoke();

    public void LosePicture() => OnUnavailable?.Invoke("tried in vain");

    /// <summary>
    /// Empty because Acquire hands out this object as its lease: giving the lease back must not end
    /// the match, and may happen any number of times.
    /// </summary>
    public void Dispose()
    {
    }

    protected override void Configure(ContainerBuilder builder)
    {
        UiInstaller.Install(builder, Loading);
        builder.Single<SamplePlayer>();
        builder.Single<LocalizationService>();
        builder.Single<NetworkStatusModel>();
        builder.Single<SocketService>();
        builder.Single<MatchmakingService>();
        builder.Single<LobbyController>();
        MachineInstaller.Install(builder);
        // Gets the match itself rather than its Pictures, so that a task set later is still the
        // one waited for.
        builder.RegisterInstance(new Icons(this)).AsImplementedInterfaces();
        builder.RegisterInstance(TimeProvider.System);
        // One instance stands behind all four interfaces, so they share handlers and events.
        // ExternallyOwned keeps the container from disposing it. IStreamConnection is left out,
        // since the app gets that from Create.
        builder.RegisterInstance(this).As<IPlayerSocketService>().As<IStreamConnectionFactory>().As<IStreamFrameRateLimiter>().As<IGuestDepositGate>().ExternallyOwned();
        builder.RegisterBuildCallback(_ => PoolManager.Bind(InjectTree));
    }

    void IPlayerSocketService.On(string name, Action<string?> handler) => handlers[name] = handler;

    /// <summary>
    /// Leaves an empty handler instead of removing the entry, so a later Say does nothing rather
    /// than throw. The handler passed in is not compared: whichever is there goes.
    /// </summary>
    void IPlayerSocketService.Off(string name, Action<string?> handler) => handlers[name] = _ => { };

    void IPlayerSocketService.OnWithAck(string name, Action<string?, Func<Task>> handler) => ackHandlers[name] = handler;

    /// <summary>
    /// Unlike Off this removes the entry, so a later Ask throws KeyNotFoundException.
    /// </summary>
    void IPlayerSocketService.OffWithAck(string name, Action<string?, Func<Task>> handler) => ackHandlers.Remove(name);

    void IPlayerSocketService.Emit(string name, params object[] data) => Sent.Add(name);

    async Task<T?> IPlayerSocketService.EmitWithAck<T>(string name, params object[] data)
        where T : default
    {
        // A move is noted by its control key, so Sent shows the direction; any other message is
        // noted by its name.
        Sent.Add(data is [Game.JentriControls.MoveRequestDto move] ? move.Payload.ControlKey : name);
        // Answer is given the entry just noted, which for a move is the control key and not the
        // message name. Its result is cast and not converted, so it has to be a T already; another
        // type throws InvalidCastException. Without an Answer, T is read from a JSON object that
        // says ok.
        return Answer == null ? JsonConvert.DeserializeObject<T>("""{"ok": true}""") : (T?)await Answer(Sent[^1]);
    }

    void IPlayerSocketService.EnsureConnected()
    {
    }

    void IPlayerSocketService.Reconnect()
    {
    }

    Task IPlayerSocketService.WaitForConnection(CancellationToken token) => Task.CompletedTask;

    /// <summary>
    /// Every stream is this same object, whatever is asked for, so Restarts counts over all of
    /// them.
    /// </summary>
    IStreamConnection IStreamConnectionFactory.Create(MachineStreamModel stream, Func<string?>? matchId) => this;

    void IStreamConnection.Restart()
    {
        Restarts++;
        OnRestarting?.Invoke();
    }

    void IStreamConnection.Update()
    {
    }

    IDisposable IStreamFrameRateLimiter.Acquire() => this;

    Task<bool> IGuestDepositGate.EnsureCanDepositAsync(CancellationToken token) => Task.FromResult(true);

    static LobbyPlayer Opponent(string art, string name)
    {
        var profile = new ProfileModel { PlayerId = art, Nickname = name, Avatar = new ThemeSelection { Path = art }, Games = 48, Wins = 21, Rate = 0.44 };
        // The constructor of SamplePlayer gives the fox to its own default profile only. This
        // profile replaces that one, so it needs a delegate of its own.
        profile.SetAvatarSpriteDelegate((_, _) => Task.FromResult(Build.Art("avatar-" + art)));
        return new LobbyPlayer(new SamplePlayer { Profile = profile }, 5, 0);
    }

    /// <summary>The app's own drawings in place of those of the back end.</summary>
    sealed class Icons(SampleMatch match) : IRewardIconsService
    {
        public Sprite? GetExperienceSprite() => Build.Art("xp");

        public Sprite? GetSpriteForRewardResultScreen(string code) => GetIconForReward(code, null);

        /// <summary>
        /// Codes without a drawing here, TIME_OFF among them, get the cash one, so no code comes
        /// back without being mapped to a name.
        /// </summary>
        public Sprite? GetIconForReward(string code, string? popupBusinessName) => Build.Art(code switch
        {
            "GEMS" => "gem",
            "EXTRA_GRAB" => "extra-grab",
            "NEXT_GRAB_MULTIPLIER" => "double-grab",
            "FREEZE" => "freeze",
            "INK_SPLASH" => "ink",
            _ => "cash",
        });

        public async Task<Sprite?> GetIconForRewardAsync(string code, string? popupBusinessName, CancellationToken token)
        {
            // WhenAny does not throw: when the token is cancelled or Pictures fails, the wait just
            // ends and the icon is returned all the same. Until then an unfinished Pictures keeps
            // the caller waiting.
            await Task.WhenAny(match.Pictures, Task.Delay(Timeout.Infinite, token));
            return GetIconForReward(code, null);
        }

        /// <summary>
        /// A null code becomes an empty one and so gets the cash drawing.
        /// </summary>
        public Sprite? GetIconForCode(string? code, string? popupBusinessName, FallbackCategory category) => GetIconForReward(code ?? "", null);

        public Task<Sprite?> GetIconForCodeAsync(string? code, string? popupBusinessName, FallbackCategory category, CancellationToken token) => GetIconForRewardAsync(code ?? "", null, token);

        public Sprite? GetSprite(string? iconPath, FallbackCategory category) => null;

        public Sprite? GetSprite(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category) => null;

        /// <summary>
        /// Only a path leads to a drawing here; the overloads that take a RemoteImageModel return
        /// null.
        /// </summary>
        public Task<Sprite?> GetSpriteAsync(string? iconPath, CancellationToken token, FallbackCategory category) => Task.FromResult(iconPath is null ? null : Build.Art(iconPath));

        public Task<Sprite?> GetSpriteAsync(RemoteImageModel? image, string? popupBusinessName, FallbackCategory category, CancellationToken token) => Task.FromResult<Sprite?>(null);

        public Task PreloadAsync(RemoteImageModel? image, FallbackCategory category, CancellationToken token) => Task.CompletedTask;
    }
}
