namespace Game.Backend;

/// <summary>How long somebody has been waiting. The time in which the player has a page or a question before him doesn't count.</summary>
public sealed class WaitingTime : IDisposable
{
    static readonly HashSet<WaitingTime> everybody = [];
    static readonly AsyncLocal<WaitingTime?> tap = new();

    readonly double since = Clock.Now;
    double asideSince, spentAside;
    int asides;
    bool isOver;

    static WaitingTime() => Mediator.Cleared += everybody.Clear;

    public WaitingTime() => everybody.Add(this);

    /// <summary>How long the player has waited since the tap that has led here; null for work that he doesn't wait for.</summary>
    public static WaitingTime? SinceTap => tap.Value is { isOver: false } running ? running : null;

    public bool IsSetAside => asides > 0;

    public double Seconds => (IsSetAside ? asideSince : Clock.Now) - since - spentAside;

    /// <summary>The player waits for all that the caller does from here on.</summary>
    public static WaitingTime BeginForPlayer()
    {
        var time = new WaitingTime();
        if (SinceTap is null)
            tap.Value = time;
        return time;
    }

    /// <summary>Sets aside all who wait at this moment, until it is disposed.</summary>
    public static IDisposable SetAside() => new Aside([.. everybody]);

    public void Dispose()
    {
        isOver = true;
        everybody.Remove(this);
    }

    sealed class Aside : IDisposable
    {
        IReadOnlyList<WaitingTime> waiting;

        public Aside(IReadOnlyList<WaitingTime> waiting)
        {
            this.waiting = waiting;
            foreach (var one in waiting)
            {
                if (one.asides++ == 0)
                    one.asideSince = Clock.Now;
            }
        }

        public void Dispose()
        {
            foreach (var one in waiting)
            {
                if (--one.asides == 0)
                    one.spentAside += Clock.Now - one.asideSince;
            }
            waiting = [];
        }
    }
}
