using System.Diagnostics;

namespace Practice.Machines;

/// <summary>
/// One claw machine in the hall, running in real time on a thread of its own. All members may be called from any thread.
/// A player takes it, opens a grab, steers, catches, and hears from the chute's sensor what came of it.
/// </summary>
public sealed class ClawMachine : IDisposable
{
    static readonly TimeSpan LongestCatchUp = TimeSpan.FromSeconds(10), LongestAdvance = TimeSpan.FromSeconds(0.1), LongestHitch = TimeSpan.FromMilliseconds(200);
    static readonly Lazy<Scenery> Scenery = new(() => new Scenery());

    readonly Lock gate = new();
    readonly ManualResetEventSlim awake = new();
    readonly Lazy<ClawSimulation> inside;
    readonly TimeProvider clock;
    readonly Thread thread;
    PictureHandler? viewers;
    bool isOn = true, isTaken, isBeginners, isDisposed;

    public const int PictureWidth = Lens.Width, PictureHeight = Lens.Height, PicturesPerSecond = 30;

    public ClawMachine(string name, int seed, TimeProvider clock)
    {
        Name = name;
        this.clock = clock;
        inside = new Lazy<ClawSimulation>(() => new ClawSimulation(seed));
        thread = new Thread(Run) { Name = "machine " + name, IsBackground = true };
        thread.Start();
    }

    /// <summary>Gets the camera's picture: BGRA pixels from the top left, valid during the call.</summary>
    public delegate void PictureHandler(ReadOnlySpan<byte> pixels);

    /// <summary>What the last drop brought: the ball's colour, null for none. Comes once for every <see cref="Catch"/>, on the machine's thread.</summary>
    public event Action<BallColor?>? GrabEnded;

    /// <summary>The camera films while somebody listens here, on the machine's thread. Without players and viewers the machine sleeps.</summary>
    public event PictureHandler? Filmed
    {
        add
        {
            lock (gate)
            {
                viewers += value;
                awake.Set();
            }
        }
        remove { lock (gate) viewers -= value; }
    }

    /// <summary>"m1", "m2", ...; also the name of the camera's stream.</summary>
    public string Name { get; }

    /// <summary>The mains switch. A machine that is off takes no player and shows no picture.</summary>
    public bool IsOn
    {
        get { lock (gate) return isOn; }
        set { lock (gate) isOn = value; }
    }

    /// <summary>Writes the time of filming into every picture, for measuring how late it arrives.</summary>
    public bool HasTimecode { get; set; }

    /// <summary>Somebody looks at the camera's picture.</summary>
    public bool IsWatched { get { lock (gate) return viewers is not null; } }

    /// <summary>On, and nobody plays here; nor does the claw still carry what the last player has caught.</summary>
    public bool IsFree { get { lock (gate) return isOn && !isTaken && !IsDropping; } }

    /// <summary>A drop is under way: until it has ended only <see cref="Stop"/> is heard.</summary>
    public bool IsDropping { get { lock (gate) return inside is { IsValueCreated: true, Value.IsDropping: true }; } }

    /// <summary>The best ball that has fallen into the chute since the last <see cref="Catch"/>; known before the claw is back.</summary>
    public BallColor? Caught { get { lock (gate) return inside is { IsValueCreated: true } ? inside.Value.Caught : null; } }

    /// <summary>Reserves the machine for one player; false when it is not free.</summary>
    /// <param name="isBeginner">The lamp helps more, so that hardly anybody goes away from his first matches without a ball.</param>
    public bool TryTake(bool isBeginner = false)
    {
        lock (gate)
        {
            if (!IsFree)
                return false;
            (isTaken, isBeginners) = (true, isBeginner);
            awake.Set();
            return true;
        }
    }

    /// <summary>Gives the machine back. A claw in the air finishes its drop.</summary>
    public void Release()
    {
        lock (gate)
        {
            isTaken = false;
            inside.Value.CloseGrab();
        }
    }

    /// <summary>Opens a grab, so that the claw can be steered; false while it drops or the machine is off. Open already is fine.</summary>
    public bool StartGrab() => Command(machine =>
    {
        machine.HasWideLamp = isBeginners;
        return machine.StartGrab();
    });

    /// <summary>The claw travels this way until another command; false without an open grab.</summary>
    public bool Press(Direction direction) => Command(machine => machine.Press(direction));

    /// <summary>The claw stops travelling; harmless at any time.</summary>
    public void Stop() { lock (gate) inside.Value.Stop(); }

    /// <summary>Drops the claw where it hangs; false without an open grab. The answer is <see cref="GrabEnded"/>, about six seconds later.</summary>
    public bool Catch() => Command(machine => machine.Catch());

    public void Dispose()
    {
        lock (gate)
        {
            if (isDisposed)
                return;
            isDisposed = true;
            awake.Set();
        }
        if (Thread.CurrentThread != thread)
            thread.Join();
    }

    bool Command(Func<ClawSimulation, bool> command)
    {
        lock (gate)
        {
            if (!isOn || !command(inside.Value))
                return false;
            awake.Set();
            return true;
        }
    }

    void Run()
    {
        Camera? camera = null;
        long last = clock.GetTimestamp(), due = Stopwatch.GetTimestamp();
        while (!isDisposed)
        {
            if (!awake.IsSet)
            {
                awake.Wait();
                if (isDisposed)
                    break;
                (last, due) = (clock.GetTimestamp(), Stopwatch.GetTimestamp());
            }
            var now = clock.GetTimestamp();
            var passed = clock.GetElapsedTime(last, now);
            last = now;
            // Bit by bit: a command need not wait until a busy computer has caught up.
            for (var left = passed < LongestCatchUp ? passed : LongestCatchUp; left > TimeSpan.Zero; left -= LongestAdvance)
                Advance(left < LongestAdvance ? left : LongestAdvance);
            // Set up before the first viewer comes, who shall not wait for it.
            camera ??= new Camera(Scenery.Value);
            if (isOn && viewers is { } handlers)
            {
                camera.Film(inside.Value, HasTimecode);
                handlers(camera.Picture);
            }
            due = WaitForNextPicture(due);
        }
        camera?.Dispose();
        if (inside.IsValueCreated)
            inside.Value.Dispose();
    }

    /// <summary>Each sleep ends a little late, so pictures are counted from the first one; after a long hitch the count starts anew.</summary>
    static long WaitForNextPicture(long due)
    {
        due += Stopwatch.Frequency / PicturesPerSecond;
        var wait = Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), due);
        if (wait > TimeSpan.Zero)
            Thread.Sleep(wait);
        return wait > -LongestHitch ? due : Stopwatch.GetTimestamp();
    }

    void Advance(TimeSpan time)
    {
        List<BallColor?> ended = [];
        Action<BallColor?>? listeners;
        lock (gate)
        {
            // As soon as the drop has ended somebody else may take the machine, whom it does not concern.
            listeners = GrabEnded;
            inside.Value.Advance(time, ended.Add);
            if (!isTaken && viewers is null && inside.Value.IsAtRest && !isDisposed)
                awake.Reset();
        }
        foreach (var ball in ended)
            listeners?.Invoke(ball);
    }
}
