using Practice.Machines;
using Practice.Players;
using Practice.Sockets;

namespace Practice.Matches;

/// <summary>A real player's place, with the machine he plays on.</summary>
public sealed class PlayerSeat(Player player, string queueId, object shown, int matchesBefore) : Seat
{
    const int BeginnersMatches = 3;

    public override string Id => player.Id;
    public override object Shown => shown;
    public string QueueId => queueId;
    public bool IsBeginner => matchesBefore < BeginnersMatches;

    /// <summary>Of his connections the one on which he plays.</summary>
    public PlayerSocket? Line { get; set; }

    public ClawMachine? Machine { get; set; }
    public Action<BallColor?>? GrabEnded { get; set; }

    /// <summary>The player has seen his prize and wants to see his machine.</summary>
    public bool IsConfirmed { get; set; }

    /// <summary>Each return voids what went before, its questions included.</summary>
    public int Returns { get; set; }

    /// <summary>The claw is on its way down or up with whatever it has.</summary>
    public bool IsDropping { get; set; }

    /// <summary>Points of the present drop that are in the score already.</summary>
    public int Counted { get; set; }

    public bool CountsDouble { get; set; }
    public Dictionary<string, int> UsedBoosters { get; } = [];
}
