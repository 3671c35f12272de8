using Newtonsoft.Json;

namespace Game.Withdrawals;

public sealed class WithdrawalResponseDto
{
    [JsonProperty("withdrawalId", Required = Required.Always)]
    public string WithdrawalId { get; init; } = "";

    public string? WidgetUrl { get; init; }

    public string? Status { get; init; }
}

public sealed record ActiveWithdrawalDto(WithdrawalResponseDto? Withdrawal);

/// <summary>Cash that has left the balance, and may still come back to it.</summary>
public sealed class WithdrawalModel(WithdrawalResponseDto? dto)
{
    public string? WithdrawalId { get; } = dto?.WithdrawalId;

    /// <summary>Where the player says where the money goes; empty when there is no such page.</summary>
    public string PageAddress { get; } = OrderModel.PageAddressOf(dto?.WidgetUrl);

    public OrderStatus Status { get; } = OrderStatusExtensions.FromString(dto?.Status);

    /// <summary>The player can still go on with it, or cancel it.</summary>
    public bool IsResumable => Status == OrderStatus.Pending && !string.IsNullOrEmpty(WithdrawalId) && PageAddress.Length > 0;

    /// <summary>Until it has ended, no other can be asked for.</summary>
    public bool IsUnderWay => IsResumable || Status == OrderStatus.Authorized;
}
