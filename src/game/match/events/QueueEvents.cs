using Newtonsoft.Json;

namespace Game.Match;

// What the back end says about a queue. Whatever is missing in a record is missing in its model, never a failure.

public sealed record QueueStateDto(string? QueueId, List<OpponentDto?>? Players);

public sealed record OpponentDto(string? Id, string? Nickname, CosmeticSelection? Cosmetics, OpponentStatsDto? Stats);

/// <param name="Ratio">Won matches as a fraction of all.</param>
public sealed record OpponentStatsDto(int Wins, int Games, double Ratio, int Level);

public sealed record QueueMachinesAssignedDto(string? QueueId, MachineStreamDto? Stream);

public sealed record MachineStreamDto(string? Type, string? Url, [property: JsonProperty("rtsp")] string? RtspUrl, MachineStreamMetadataDto? Metadata)
{
    public static MachineStreamModel ToModel(MachineStreamDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("MachineStreamDto is null");
        return new(MachineStreamModel.ParseType(dto?.Type), dto?.Metadata?.Name, dto?.Metadata?.AppName, dto?.Url, dto?.RtspUrl);
    }
}

public sealed record MachineStreamMetadataDto(string? AppName, string? Name);

public sealed record QueueMachinesWaitingDto(string? QueueId, List<string>? PlayerIds);

/// <param name="PlaysElsewhere">The player has entered another game, on another device if it was not here.</param>
public sealed record QueueAbortedDto(string? QueueId, string? Reason, bool PlaysElsewhere);

/// <param name="QueueId">Absent where the server has one app for each player.</param>
public sealed record MatchConfirmReadyDto(string? QueueId);

/// <summary>Everybody who has joined the queue so far.</summary>
public sealed class QueueStateModel
{
    public QueueStateModel(QueueStateDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("QueueStateDto is null");
        QueueId = dto?.QueueId;
        Players = [.. (dto?.Players ?? []).Select(player => new OpponentModel(player))];
    }

    public string? QueueId { get; }
    public IReadOnlyList<OpponentModel> Players { get; }
}

public sealed class OpponentModel
{
    public OpponentModel(OpponentDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("OpponentModel is null");
        (Id, Nickname, Cosmetics, Stats) = (dto?.Id, dto?.Nickname, dto?.Cosmetics, dto?.Stats);
    }

    public string? Id { get; }
    public string? Nickname { get; }
    public CosmeticSelection? Cosmetics { get; }
    public OpponentStatsDto? Stats { get; }
}

public sealed class QueueMachinesAssignedModel
{
    public QueueMachinesAssignedModel(QueueMachinesAssignedDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("QueueMachineAssignedDto is null");
        QueueId = dto?.QueueId;
        Stream = MachineStreamDto.ToModel(dto?.Stream);
    }

    public string? QueueId { get; }
    public MachineStreamModel Stream { get; }
}

public sealed class QueueMachinesWaitingModel
{
    public QueueMachinesWaitingModel(QueueMachinesWaitingDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("QueueMachinesWaitingDto is null");
        (QueueId, PlayerIds) = (dto?.QueueId, dto?.PlayerIds);
    }

    public string? QueueId { get; }

    /// <summary>Who still has no machine.</summary>
    public IReadOnlyList<string>? PlayerIds { get; }
}

public sealed class QueueAbortedModel
{
    public QueueAbortedModel(QueueAbortedDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("QueueAbortedDto is null");
        (QueueId, Reason, PlaysElsewhere) = (dto?.QueueId, dto?.Reason, dto?.PlaysElsewhere ?? false);
    }

    public string? QueueId { get; }
    public string? Reason { get; }
    public bool PlaysElsewhere { get; }
}
