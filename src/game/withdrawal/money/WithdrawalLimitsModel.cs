/*
 * Holds the back end's limits and checks one amount in cents against them. Validate returns the
 * first rule broken, so the order of its checks decides which reason the player reads. A model
 * made from null has no limits and answers NotConfigured to every amount.
 */
namespace Game.Withdrawals;

public sealed record WithdrawalLimitsDto(int? MinAmount, int? DailyMax, int? MonthlyMax, int? DailyRemaining, int? MonthlyRemaining);

public enum WithdrawalAmountValidation
{
    Ok = 0,
    NotConfigured = 1,
    OutOfRange = 2,
    DailyExceeded = 3,
    MonthlyExceeded = 4,
    ExceedsBalance = 5,
}

/// <summary>How much the player may take out, in cents. There is no limit for one withdrawal but that of the day.</summary>
public sealed class WithdrawalLimitsModel(WithdrawalLimitsDto? dto)
{
    public const int AbsoluteMinAmount = 100, AbsoluteMaxAmount = 10_000_000;

    public int? MinAmount { get; } = dto?.MinAmount;
    public int? DailyMax { get; } = dto?.DailyMax;
    public int? MonthlyMax { get; } = dto?.MonthlyMax;

    /// <summary>Of today.</summary>
    public int? DailyRemaining { get; } = dto?.DailyRemaining ?? dto?.DailyMax;

    public int? MonthlyRemaining { get; } = dto?.MonthlyRemaining ?? dto?.MonthlyMax;

    public bool IsConfigured => MinAmount is not null && DailyMax is not null && MonthlyMax is not null;
    /// <summary>
    /// A configured minimum counts only above 100 cents: 50 becomes 100, 2000 stays 2000.
    /// </summary>
    public int EffectiveMinAmount => Math.Max(MinAmount ?? AbsoluteMinAmount, AbsoluteMinAmount);
    /// <summary>
    /// The other way round, a daily maximum of 20,000,000 is cut to 10,000,000.
    /// </summary>
    public int EffectiveMaxAmount => Math.Min(DailyMax ?? AbsoluteMaxAmount, AbsoluteMaxAmount);

    /// <param name="cashBalance">Without the bonus, which cannot be taken out.</param>
    public WithdrawalAmountValidation Validate(int amount, int cashBalance)
    {
        if (!IsConfigured)
            return WithdrawalAmountValidation.NotConfigured;
        if (amount < EffectiveMinAmount || amount > EffectiveMaxAmount)
            return WithdrawalAmountValidation.OutOfRange;
        // Neither remainder is null here, as IsConfigured vouches for the maximum each falls back
        // to. A comparison with null would be false and let the amount through.
        if (amount > DailyRemaining)
            return WithdrawalAmountValidation.DailyExceeded;
        if (amount > MonthlyRemaining)
            return WithdrawalAmountValidation.MonthlyExceeded;
        return amount > cashBalance ? WithdrawalAmountValidation.ExceedsBalance : WithdrawalAmountValidation.Ok;
    }
}
