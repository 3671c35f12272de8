/*
 * Defines the records in which match messages arrive and the models that the game reads in their
 * place. The socket handlers parse a payload into a record, possibly null, and hand it to the
 * model's constructor, which logs what is missing, fills in 0, false, null or an empty list, and
 * wraps nested records the same way. ParticipantMetadataModel serves three messages: the state of
 * the match, the end of a round and the answer to a booster use.
 */
namespace Game.Match;

// What the back end says about a running match. Whatever is missing in a record is missing in its model, never a failure.

/// <param name="EndsAt">Unix time in milliseconds.</param>
public sealed record LobbyMetaDataDto(string? MatchId, List<ParticipantMetadataDto?>? Participants, long EndsAt);

public sealed record ParticipantMetadataDto(string? PlayerId, int Score, int GrabsRemaining, List<MatchBoosterDto?>? Boosters, bool Left);

public sealed record MatchBoosterDto(string? Code, string? Status, bool Available, int TotalUsedInGame, int TotalLeftInGame, int TotalInInventory);

public sealed record RoundEndDto(bool IsWin, string? Color, string? MatchId, ParticipantMetadataDto? View);

public sealed record MatchTimesUpDto(string? MatchId);

public sealed record MatchEndedDto(string? MatchId, List<ParticipantSummaryDto?>? Participants, LevelProgressionDto? LevelProgression);

public sealed record ParticipantSummaryDto(string? PlayerId, int Score, int Position, List<ResultPrizeDto?>? Prizes, int Xp);

public sealed record ResultPrizeDto(string? Code, int Quantity);

public sealed record BoosterAppliedDto(string? MatchId, string? PlayerId, string? Code);

/// <summary>How a match stands.</summary>
public sealed class LobbyMetaDataModel
{
    public LobbyMetaDataModel(LobbyMetaDataDto? dto)
    {
        // A record without participants is logged as an error, a record that is missing altogether
        // just as a warning. Both end with an empty list.
        if (dto is null)
            Debug.LogWarning("LobbyMetaDataDto is null");
        else if (dto.Participants is null)
            Debug.LogError("LobbyMetaDataDto: participants is null for match " + dto.MatchId);
        MatchId = dto?.MatchId;
        // 0 means that the end is unknown; read as a time it would lie in 1970.
        EndsAt = dto?.EndsAt ?? 0;
        // A null entry becomes a participant without a PlayerId, so the count stays as sent.
        Participants = [.. (dto?.Participants ?? []).Select(participant => new ParticipantMetadataModel(participant))];
    }

    public string? MatchId { get; }
    public IReadOnlyList<ParticipantMetadataModel> Participants { get; }

    /// <summary>Unix time in milliseconds.</summary>
    public long EndsAt { get; }
}

public sealed class ParticipantMetadataModel
{
    public ParticipantMetadataModel(ParticipantMetadataDto? dto)
    {
        if (dto is null)
        {
            Debug.LogWarning("ParticipantMetadataDto is null");
            // Leaves PlayerId null, the numbers 0, Left false and Boosters empty.
            return;
        }

        (PlayerId, Score, GrabsRemaining, Left) = (dto.PlayerId, dto.Score, dto.GrabsRemaining, dto.Left);
        if (dto.Boosters is null)
            Debug.LogError("[Booster] ParticipantMetadataDto: boosters is null for player " + PlayerId);
        // Unlike participants, boosters can be dropped: one whose code the parser does not know is
        // logged and skipped, so the list may be shorter than the one sent.
        foreach (var booster in dto.Boosters ?? [])
        {
            if (ItemCodeParser.TryFromRawCode(booster?.Code, out _))
                Boosters.Add(new MatchBoosterModel(booster));
            else
                Debug.LogError($"[Booster] Skipping unknown match booster code [{booster?.Code}] for player {PlayerId}");
        }
    }

    public string? PlayerId { get; }
    public int Score { get; }
    public int GrabsRemaining { get; }

    /// <summary>The player has gone for good.</summary>
    public bool Left { get; }

    public List<MatchBoosterModel> Boosters { get; } = [];
}

/// <summary>What a player can still do with one kind of booster in this match.</summary>
public sealed class MatchBoosterModel
{
    public MatchBoosterModel(MatchBoosterDto? dto)
    {
        if (dto is null)
        {
            Debug.LogWarning("MatchBoosterDto is null");
            return;
        }

        // The parser's form of the code, which need not be the text that was sent.
        Code = ItemCodeParser.FromRawCode(dto.Code);
        (Status, Available) = (dto.Status, dto.Available);
        (TotalUsedInGame, TotalLeftInGame, TotalInInventory) = (dto.TotalUsedInGame, dto.TotalLeftInGame, dto.TotalInInventory);
    }

    public string? Code { get; }
    /// <summary>
    /// Compared exactly: null, or "Unlocked" with a capital, counts as locked.
    /// </summary>
    public string? Status { get; }
    public int TotalUsedInGame { get; }
    public int TotalLeftInGame { get; }
    public int TotalInInventory { get; }
    public bool IsLocked => Status != "unlocked";
    /// <summary>
    /// Taken from the server as it is, not worked out from the counts or from IsLocked.
    /// </summary>
    public bool Available { get; }
}

public sealed class RoundEndModel
{
    public RoundEndModel(RoundEndDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("RoundEndDto is null");
        (IsWin, Color, MatchId) = (dto?.IsWin ?? false, dto?.Color, dto?.MatchId);
        // Not null even when the message has no view; it is then a blank participant with PlayerId
        // null. A missing round therefore logs two warnings, one here and one in the participant.
        View = new ParticipantMetadataModel(dto?.View);
    }

    /// <summary>
    /// Also false when the record is missing, so a lost message reads as a round without a win.
    /// </summary>
    public bool IsWin { get; }

    /// <summary>Of the ball that was caught.</summary>
    public string? Color { get; }

    public string? MatchId { get; }
    public ParticipantMetadataModel View { get; }
}

public sealed class MatchTimesUpModel
{
    public MatchTimesUpModel(MatchTimesUpDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("MatchTimesUpDto is null");
        MatchId = dto?.MatchId;
    }

    public string? MatchId { get; }
}

public sealed class MatchEndedModel
{
    public MatchEndedModel(MatchEndedDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("MatchEndedDto is null");
        MatchId = dto?.MatchId;
        // Stays null without a warning when the message has no progression. Passing the null on
        // would give an empty model that looks like a real one.
        LevelProgression = dto?.LevelProgression is { } progression ? new LevelProgressionModel(progression) : null;
        // In the order in which the server sent them; nothing here sorts by Position.
        Standings = [.. (dto?.Participants ?? []).Select(participant => new ParticipantSummaryModel(participant))];
    }

    public string? MatchId { get; }

    /// <summary>The local player's own.</summary>
    public LevelProgressionModel? LevelProgression { get; }

    public IReadOnlyList<ParticipantSummaryModel> Standings { get; }
}

public sealed class ParticipantSummaryModel
{
    public ParticipantSummaryModel(ParticipantSummaryDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("ParticipantSummaryDto is null");
        (PlayerId, Score, Position, Xp) = (dto?.PlayerId, dto?.Score ?? 0, dto?.Position ?? 0, dto?.Xp ?? 0);
        // A missing list means no prizes and is not logged; a null entry becomes a prize without a
        // code and with quantity 0.
        Prizes = [.. (dto?.Prizes ?? []).Select(prize => new ResultPriceModel(prize))];
    }

    /// <summary>
    /// Null when the record was missing; Position is then 0, which is no place in the standings.
    /// </summary>
    public string? PlayerId { get; }
    public int Score { get; }

    /// <summary>1 is the winner.</summary>
    public int Position { get; }

    public IReadOnlyList<ResultPriceModel> Prizes { get; }
    public int Xp { get; }
}

/// <summary>A prize; money and gems are in hundredths.</summary>
public sealed class ResultPriceModel
{
    public ResultPriceModel(ResultPrizeDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("ResultPriceDto is null");
        (Code, Quantity) = (dto?.Code, dto?.Quantity ?? 0);
    }

    public string? Code { get; }
    /// <summary>
    /// For money, 1250 stands for 12.50; other prizes are plain counts.
    /// </summary>
    public int Quantity { get; }
}

public sealed class BoosterAppliedModel
{
    public BoosterAppliedModel(BoosterAppliedDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("BoosterAppliedDto is null");
        (MatchId, PlayerId, Code) = (dto?.MatchId, dto?.PlayerId, dto?.Code);
    }

    public string? MatchId { get; }

    /// <summary>Who used it.</summary>
    public string? PlayerId { get; }

    /// <summary>
    /// As sent, without the parser that MatchBoosterModel.Code goes through, so the two may differ
    /// in form for the same booster.
    /// </summary>
    public string? Code { get; }
}
