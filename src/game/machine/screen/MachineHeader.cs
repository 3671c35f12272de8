/*
 * Seats up to three players and keeps their scores, crowns and effects in step with the match.
 * Initialise seats the lobby's players and then follows its changes until OnClose; match data,
 * round ends and boosters come in through the other methods and reach a seat by the player's id.
 * The id of the local player must be known before anybody is seated, because it decides who gets
 * the middle.
 */
namespace Game.Machines;

/// <summary>Everybody who plays, with their scores; the local player in the middle. Above them the prize and the time.</summary>
public sealed class MachineHeader : Component
{
    /// <summary>
    /// Index 0 is the middle and kept for the local player; 1 is on the left and 2 on the right.
    /// </summary>
    readonly MachineHeaderAvatar[] seats = new MachineHeaderAvatar[3];
    ILobbyService lobbyService = null!;
    IRewardIconsService rewardIcons = null!;
    string? localPlayerId;

    public MachineHeaderInfo Info { get; private set; } = null!;

    /// <summary>Somebody's seat was tapped.</summary>
    public Action<string?>? OnSeatClicked { get; set; }

    public static MachineHeader Create(SceneObject parent)
    {
        var header = Build.Group(parent, "Header").Object.Add<MachineHeader>().Fill();
        Build.Box(header.Object, MachineBoxes.Shade(isAbove: true), "Shade").At(0, 0, 1080, 520, Alignment.UpperCenter).TakesTouches = false;
        header.Info = MachineHeaderInfo.Create(header.Object);
        header.seats[1] = MachineHeaderAvatar.Create(header.Object, isOwn: false).At(14, 228);
        header.seats[2] = MachineHeaderAvatar.Create(header.Object, isOwn: false).At(14, 228, Alignment.UpperRight);
        header.seats[0] = MachineHeaderAvatar.Create(header.Object, isOwn: true).At(0, 228, Alignment.UpperCenter);
        // Each handler keeps its own seat but reads the id at the tap, so it stays right when
        // somebody else sits down.
        foreach (var seat in header.seats)
            seat.Clicked = () => header.OnSeatClicked?.Invoke(seat.PlayerId);
        return header;
    }

    public void Initialise(ILobbyService lobby, IRewardIconsService icons, string? localPlayer)
    {
        (lobbyService, rewardIcons) = (lobby, icons);
        // Seats everybody before listening, and the overload with two arguments stores the local
        // id that later changes of the lobby rely on.
        SeatPlayers(lobby.GetSnapshot(), localPlayer);
        lobby.OnChanged += SeatPlayers;
    }

    /// <summary>Everybody who sat here before has gone.</summary>
    public void SeatPlayers(GameLobby lobby, string? localPlayer)
    {
        localPlayerId = localPlayer;
        foreach (var seat in seats)
            seat.Clear();
        SeatPlayers(lobby);
    }

    /// <summary>
    /// Takes off the overload with one argument, the same that Initialise has hooked on.
    /// </summary>
    public void OnClose() => lobbyService.OnChanged -= SeatPlayers;

    /// <summary>How the match stands when this screen joins it.</summary>
    public void InitMatchSnapshots(IReadOnlyList<ParticipantMetadataModel> participants)
    {
        foreach (var participant in participants)
            Find(participant.PlayerId)?.InitSnapshot(participant);
    }

    public void UpdateFromMatchData(IReadOnlyList<ParticipantMetadataModel> participants)
    {
        // Max throws on an empty list of numbers, and with nobody there is no score to compare.
        if (participants.Count == 0)
            return;
        var highest = participants.Max(participant => participant.Score);
        // If all are level, the crown goes to the local player alone: so at 3, 3, 3. At 3, 3, 1
        // both leaders wear it.
        var isTied = participants.All(participant => participant.Score == highest);
        foreach (var participant in participants)
        {
            // A participant without a seat shows nothing, but his score has counted for the
            // highest.
            if (Find(participant.PlayerId) is not { } seat)
                continue;
            seat.UpdateFromMatchData(participant);
            seat.SetWinning(isTied ? seat.PlayerId == localPlayerId : participant.Score == highest);
        }
    }

    public void HandleRoundEnd(RoundEndModel round) => Find(round.View.PlayerId)?.OnRoundEnded(round);

    public void ShowBoosterApplied(BoosterAppliedModel booster)
    {
        // A code that cannot be parsed has no icon, so nothing is shown for it.
        if (Items.ItemCodeParser.TryFromRawCode(booster.Code, out var code))
            Find(booster.PlayerId)?.AnimateBooster(rewardIcons.GetIconForReward(code, PopupContext.GetBusinessName(this)));
    }

    // Nobody changes his place during a match, but one who has sat in the lobby may not have come to it.
    void SeatPlayers(GameLobby lobby)
    {
        // Seats of those who have gone are freed first, so that newcomers can take them in the
        // same pass.
        foreach (var seat in seats.Where(seat => lobby.Players.All(player => player.PlayerModel.PlayerId != seat.PlayerId)))
            seat.Clear();
        foreach (var player in lobby.Players)
        {
            var id = player.PlayerModel.PlayerId;
            // Whoever sits already is left alone: setting up the seat again would put his score
            // back to 0 and forget his snapshot.
            if (Find(id) is not null)
                continue;
            var isLocal = id == localPlayerId;
            // The others take the first free seat, left before right. If both are taken there is
            // no seat, and the player is passed over.
            var seat = isLocal ? seats[0] : seats.Skip(1).FirstOrDefault(free => free.PlayerId is null);
            seat?.SetupAvatar(player);
            // Must follow SetupAvatar, which clears the seat and takes the crown away.
            seat?.SetWinning(isLocal);
        }
    }

    /// <summary>
    /// An empty seat has a null id too, so without the check a search for null would find one.
    /// </summary>
    MachineHeaderAvatar? Find(string? playerId) => playerId is null ? null : seats.FirstOrDefault(seat => seat.PlayerId == playerId);
}
