/*
 * Gathers the tester's view from switches, players, database, matches and machines into one
 * anonymous object, which ControlEndpoints returns after reads and changes. It only reads, and
 * holds no state of its own.
 */
using Practice.Hosted;
using Practice.Identity;
using Practice.Levels;
using Practice.Machines;
using Practice.Matches;
using Practice.Players;
using Practice.Shop;
using Practice.Sockets;
using Practice.Storage;
using Practice.Withdrawals;

namespace Practice.Control;

/// <summary>All that a tester may want to see of the server, at one moment.</summary>
public sealed class Overview(SwitchBoard switches, PlayerBook players, Wallet wallet, Lines lines, Arcade arcade, MachineHall hall, Database database, PhoneCodes codes, Reports reports)
{
    /// <summary>
    /// The projections of players and machines are lazy: they run when the answer is serialized,
    /// after the matches have been awaited. Orders and withdrawals are cut to the 20 newest, so
    /// older ones do not show here. A player's level is worked out from his experience.
    /// </summary>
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
        Orders = database.Query<Orders.Order>("select * from purchase order by created_at desc limit 20"),
        Withdrawals = database.Query<WithdrawalDesk.Withdrawal>("select * from withdrawal order by created_at desc limit 20"),
        Origins = reports.Origins(),
        Codes = codes.Shown(),
        Matches = await arcade.MatchesAsync(),
        Machines = hall.Machines.Select(machine => new { machine.Name, machine.IsOn, machine.IsFree }),
    };
}
