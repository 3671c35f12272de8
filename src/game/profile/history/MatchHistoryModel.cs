namespace Game.Profile;

public sealed class MatchHistoryDto
{
    public string? DisplayName { get; init; }

    public long? PlayerLeftAt { get; init; }

    public int Position { get; init; }

    public long PlayedAt { get; init; }

    public string? CurrencyType { get; init; }

    public int Experience { get; init; }

    public int PlayerCount { get; init; }

    public List<MatchHistoryRewardDto?>? Rewards { get; init; }
}

public sealed class MatchHistoryRewardDto
{
    public string? Code { get; init; }

    public int Quantity { get; init; }
}

/// <summary>One page of the player's past matches.</summary>
public sealed class MatchHistoryModel
{
    public MatchHistoryModel(PageResponseDto<MatchHistoryDto>? dto)
    {
        if (dto?.Items is null)
        {
            Debug.LogWarning(dto is null ? "Match history model: page response dto is null" : "Match history model: dto.items is null");
            return;
        }

        TotalCount = dto.Total;
        Matches = dto.Items.ConvertAll(match => new PlayerMatchModel(match));
    }

    public List<PlayerMatchModel> Matches { get; } = [];

    /// <summary>Of the whole list on the server.</summary>
    public int TotalCount { get; }
}

/// <summary>One past match. Experience does not count when two are compared.</summary>
public sealed class PlayerMatchModel : IEquatable<PlayerMatchModel>
{
    public PlayerMatchModel(MatchHistoryDto? dto)
    {
        FinishPosition = dto?.Position ?? 1;
        GameTitle = dto?.DisplayName ?? LocalizationService.Get(LocKeys.Profile.NoTitle);
        PlayerLeftAt = dto?.PlayerLeftAt ?? 0;
        // An odd code costs its own picture, not the player's whole history.
        if (!ItemCodeParser.TryFromRawCode(dto?.CurrencyType ?? ItemCodes.Cash, out var currency))
            Debug.LogError($"PlayerMatchModel: unknown currency code {dto?.CurrencyType}");
        CurrencyCode = currency;
        Experience = dto?.Experience ?? 0;
        Timestamp = dto?.PlayedAt ?? 0;
        PlayerCount = dto?.PlayerCount ?? 0;
        Rewards = [.. ReadRewards(dto?.Rewards ?? [])];
    }

    /// <summary>1 is the winner.</summary>
    public int FinishPosition { get; }

    public string GameTitle { get; }

    /// <summary>0 when the player stayed to the end.</summary>
    public long PlayerLeftAt { get; }

    public string CurrencyCode { get; }
    public int Experience { get; }

    /// <summary>Unix time in milliseconds.</summary>
    public long Timestamp { get; }

    public int PlayerCount { get; }
    public IReadOnlyList<RewardData> Rewards { get; }

    public bool Equals(PlayerMatchModel? other) => other is not null
        && (FinishPosition, GameTitle, PlayerLeftAt, CurrencyCode, Timestamp, PlayerCount)
            == (other.FinishPosition, other.GameTitle, other.PlayerLeftAt, other.CurrencyCode, other.Timestamp, other.PlayerCount)
        && Rewards.SequenceEqual(other.Rewards);

    public override bool Equals(object? other) => Equals(other as PlayerMatchModel);

    public override int GetHashCode() => HashCode.Combine(GameTitle, Timestamp, FinishPosition);

    static IEnumerable<RewardData> ReadRewards(List<MatchHistoryRewardDto?> rewards)
    {
        foreach (var reward in rewards)
        {
            // Nobody is told that he won something which may be something else.
            if (ItemCodeParser.TryFromRawCode(reward?.Code, out var code))
                yield return new RewardData(code, reward!.Quantity);
            else
                Debug.LogError($"PlayerMatchModel: unknown reward code {reward?.Code}");
        }
    }
}
