using Practice.Items;
using Practice.Levels;
using Practice.Machines;
using Practice.Matches;
using Practice.Players;
using Practice.Sockets;

namespace Practice.Control;

/// <summary>All that a tester may want to see of the server, at one moment.</summary>
public sealed class Overview(SwitchBoard switches, PlayerBook players, Wallet wallet, Lines lines, Arcade arcade, MachineHall hall)
{
    public async Task<object> TakeAsync() => new
    {
        Switches = switches.Current,
        Players = players.All().Select(player => new
        {
            player.Id,
            player.Nickname,
            Level = Level.At(player.Xp).Number,
            Owns = wallet.All(player.Id),
            IsConnected = lines.IsThere(player.Id),
            player.IsSuspended,
        }),
        Matches = await arcade.MatchesAsync(),
        Machines = hall.Machines.Select(machine => new { machine.Name, machine.IsOn, machine.IsFree }),
    };
}
