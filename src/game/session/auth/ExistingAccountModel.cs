/*
 * Turns the back end's answer about an account into read-only values for a screen, once, in the
 * constructor. A field that the answer leaves out gets a default there.
 */
namespace Game.Session;

[AllRequired]
public sealed class ExistingAccountDto
{
    public string? Nickname { get; init; }

    public CosmeticSelection? Cosmetics { get; init; }

    public int? CurrentLevel { get; init; }

    public int? CurrentXp { get; init; }

    public int? XpToNextLevel { get; init; }
}

/// <summary>Another account that already uses a way to sign in.</summary>
public sealed class ExistingAccountModel
{
    public ExistingAccountModel(ExistingAccountDto? dto)
    {
        // A null dto skips the defaults below: the texts and cosmetics stay null and all three
        // numbers stay 0. A dto with empty fields gives level 1, 0 Xp and 1 XP to the next level
        // instead.
        if (dto is null)
        {
            Debug.LogWarning("ExistingAccountModel: dto is null");
            return;
        }

        Avatar = dto.Cosmetics?.Avatar ?? new ThemeSelection();
        Border = dto.Cosmetics?.Border ?? new ThemeSelection();
        Username = dto.Nickname ?? "";
        Level = dto.CurrentLevel ?? 1;
        Xp = dto.CurrentXp ?? 0;
        XpToNext = dto.XpToNextLevel ?? 1;
    }

    public ThemeSelection? Avatar { get; }
    public ThemeSelection? Border { get; }
    public string? Username { get; }
    public int Level { get; }
    public int Xp { get; }
    public int XpToNext { get; }
}
