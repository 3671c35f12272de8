namespace Game.Machines.MachineSystem.Networking;

/// <param name="Status">"RECONNECT_REQUIRED" while a match runs for the player, in exactly these letters; else "IDLE".</param>
public sealed record ActiveMatchResponseDto(string? Status, ActiveMatchInfoDto? Match);

/// <param name="EndsAt">Unix time in milliseconds.</param>
/// <param name="Stream">Absent while the match still waits in its lobby.</param>
public sealed record ActiveMatchInfoDto(
    string? MatchId,
    string? GameConfigId,
    long? EndsAt,
    MachineStreamDto? Stream,
    List<OpponentDto?>? Opponents,
    List<ParticipantMetadataDto?>? Participants,
    ActiveMatchRewardDto? Reward);

public sealed record ActiveMatchRewardDto(string? CurrencyType, int CurrentValue);

public enum ActiveMatchStatus
{
    Idle = 0,
    ReconnectRequired = 1,
}

public static class ActiveMatchStatusMapper
{
    public static ActiveMatchStatus Map(string? status) =>
        status == "RECONNECT_REQUIRED" ? ActiveMatchStatus.ReconnectRequired : ActiveMatchStatus.Idle;
}

/// <summary>Everything needed to put a player back into his running match.</summary>
public sealed class ActiveMatchModel
{
    public ActiveMatchModel(ActiveMatchResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("ActiveMatchResponseDto is null");
        if (ActiveMatchStatusMapper.Map(dto?.Status) == ActiveMatchStatus.Idle)
            return;

        if (dto!.Match is not { } match)
        {
            Debug.LogWarning("ActiveMatchResponseDto: match is null while status=RECONNECT_REQUIRED");
            return;
        }

        if (FindMissing(match) is { } missing)
        {
            Debug.LogWarning($"ActiveMatchInfoDto: {missing} is null");
            return;
        }

        if (match.Stream is null)
            Debug.LogWarning("ActiveMatchResponseDto: stream is null -> reconnect to lobby");
        else
            Stream = MachineStreamDto.ToModel(match.Stream);
        (MatchId, GameConfigId, EndsAt) = (match.MatchId, match.GameConfigId, match.EndsAt ?? 0);
        Reward = new ActiveMatchRewardModel(match.Reward!);
        Opponents = [.. match.Opponents!.Select(opponent => new OpponentModel(opponent))];
        Participants = [.. match.Participants!.Select(participant => new ParticipantMetadataModel(participant))];
        Valid = true;
    }

    public string? MatchId { get; }
    public string? GameConfigId { get; }

    /// <summary>Unix time in milliseconds.</summary>
    public long EndsAt { get; }

    public MachineStreamModel? Stream { get; }
    public ActiveMatchRewardModel? Reward { get; }
    public IReadOnlyList<OpponentModel> Opponents { get; } = [];
    public IReadOnlyList<ParticipantMetadataModel> Participants { get; } = [];

    /// <summary>Complete enough to go back by it.</summary>
    public bool Valid { get; }

    /// <summary>The player goes back to his machine; else to the lobby.</summary>
    public bool HasMachine => Stream is not null;

    static string? FindMissing(ActiveMatchInfoDto match) => match switch
    {
        { Opponents: null } => "opponents",
        { Participants: null } => "participants",
        { Reward: null } => "reward",
        { MatchId: null } => "matchId",
        _ => null,
    };
}

/// <summary>The prize that the player plays for, in hundredths.</summary>
public sealed class ActiveMatchRewardModel
{
    public ActiveMatchRewardModel(ActiveMatchRewardDto dto)
    {
        var isKnown = ItemCodeParser.TryFromRawCode(dto.CurrencyType, out var code);
        if (!isKnown)
            Debug.LogWarning($"ActiveMatchRewardModel: the currency \"{dto.CurrencyType}\" is unknown");
        // Of another currency only whole numbers are shown.
        (CurrencyCode, CurrentValue) = isKnown ? (code, dto.CurrentValue) : (dto.CurrencyType ?? "", dto.CurrentValue / 100);
    }

    public string CurrencyCode { get; }
    public int CurrentValue { get; }
}
