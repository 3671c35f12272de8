/*
 * Turns the back end's answer about the wallet into the model the game keeps. BalanceResponseDto
 * is filled from JSON, and PlayerBalanceModel copies its four amounts without adding anything up.
 */
using Newtonsoft.Json;

namespace Game.Session;

public sealed class BalanceResponseDto
{
    public int Cash { get; init; }

    public int Gems { get; init; }

    [JsonProperty("bonus_cash")]
    public int BonusCash { get; init; }

    [JsonProperty("total_cash")]
    public int TotalCash { get; init; }
}

/// <summary>The player's wallet, in hundredths. The total is the back end's own.</summary>
public sealed class PlayerBalanceModel
{
    public PlayerBalanceModel()
    {
    }

    public PlayerBalanceModel(BalanceResponseDto? dto)
    {
        // Without an answer the four amounts stay 0, and the caller still gets a model.
        if (dto is null)
        {
            Debug.LogWarning("BalanceResponseDto is null");
            return;
        }

        (Gems, Cash, BonusCash, TotalCash) = (dto.Gems, dto.Cash, dto.BonusCash, dto.TotalCash);
    }

    public int Gems { get; set; }
    public int Cash { get; set; }
    public int BonusCash { get; set; }
    public int TotalCash { get; set; }
}
