/*
 * Holds a player's public profile: the shapes in which the back end sends it and the ProfileModel
 * built from them. ProfileModel keeps the pictures' addresses and loads the sprites on demand
 * through two delegates, which TakePicturesFrom binds to an icon service. Until a delegate is set,
 * the update and TryGet methods load nothing. Google, Apple and guest status are worked out from
 * the Providers list at each read.
 */
namespace Game.Session;

/// <summary>A chosen avatar or border: its code, and the address of its picture.</summary>
public sealed class ThemeSelection
{
    public string? Code { get; set; }

    public string? Path { get; set; }
}

public sealed class CosmeticSelection
{
    public ThemeSelection? Avatar { get; set; }

    public ThemeSelection? Border { get; set; }
}

/// <summary>A way to sign in that belongs to the account.</summary>
public sealed class Providers
{
    public string? Provider { get; set; }
}

public sealed class ProfileResponseDto
{
    public string? Nickname { get; init; }

    public CosmeticSelection? Cosmetics { get; init; }

    public int Games { get; init; }

    public int Wins { get; init; }

    public double Rate { get; init; }

    public string? PlayerId { get; init; }

    public Providers[]? Providers { get; init; }

    public FtueResponseDto? Ftue { get; init; }
}

/// <summary>The player as others see him, and how he signs in.</summary>
public sealed class ProfileModel
{
    const string Google = "google", Apple = "apple";

    Func<string?, CancellationToken, Task<Sprite?>>? avatarLoader;
    Func<string?, CancellationToken, Task<Sprite?>>? borderLoader;

    public ProfileModel()
    {
    }

    /// <summary>
    /// A missing answer or field becomes an empty text, an empty selection or 0, so a failed
    /// request still gives a model without nulls in these places. The parameterless constructor
    /// leaves PlayerId, Nickname, Avatar and Border null.
    /// </summary>
    public ProfileModel(ProfileResponseDto? dto)
    {
        PlayerId = dto?.PlayerId ?? "";
        Nickname = dto?.Nickname ?? "";
        Avatar = dto?.Cosmetics?.Avatar ?? new ThemeSelection();
        Border = dto?.Cosmetics?.Border ?? new ThemeSelection();
        Games = dto?.Games ?? 0;
        Wins = dto?.Wins ?? 0;
        Rate = dto?.Rate ?? 0;
        // The array becomes a list because MockProvider adds to it.
        Providers = [.. dto?.Providers ?? []];
        Ftue = new FtueModel(dto?.Ftue);
    }

    public string? PlayerId { get; set; }
    public string? Nickname { get; set; }
    public ThemeSelection? Avatar { get; set; }
    public ThemeSelection? Border { get; set; }

    /// <summary>The pictures as last loaded.</summary>
    public Sprite? CachedAvatar { get; set; }

    public Sprite? CachedBorder { get; set; }
    public int Games { get; set; }
    public int Wins { get; set; }

    /// <summary>Won matches as a fraction of all.</summary>
    public double Rate { get; set; }

    /// <summary>
    /// PlayerModel reads this list only in SetProfileModel, so an entry added later, for instance
    /// by MockProvider, changes the guest flag here but not there.
    /// </summary>
    public List<Providers> Providers { get; set; } = [];
    public FtueModel Ftue { get; set; } = new();

    public bool IsGoogleConnected => Has(Google);
    public bool IsAppleConnected => Has(Apple);
    public bool IsGuest => !IsGoogleConnected && !IsAppleConnected;

    /// <summary>Makes an opponent of the tutorials count as a player with an account.</summary>
    public void MockProvider() => Providers.Add(new Providers { Provider = Google });

    public void SetAvatarSpriteDelegate(Func<string?, CancellationToken, Task<Sprite?>> loader) => avatarLoader = loader;

    public void SetBorderSpriteDelegate(Func<string?, CancellationToken, Task<Sprite?>> loader) => borderLoader = loader;

    /// <summary>
    /// Sets the loaders and loads nothing yet. The address is read from Avatar or Border when a
    /// sprite is asked for, so a later change of selection is followed.
    /// </summary>
    public void TakePicturesFrom(IIconsService icons)
    {
        SetAvatarSpriteDelegate((path, token) => icons.GetSpriteAsync(path, token, FallbackCategory.Avatar));
        SetBorderSpriteDelegate((path, token) => icons.GetSpriteAsync(path, token, FallbackCategory.Border));
    }

    public async Task UpdateAvatarCachedSprite()
    {
        // Without a loader or a selection the last sprite stays.
        if (avatarLoader is not null && Avatar is not null)
            CachedAvatar = await avatarLoader(Avatar.Path, CancellationToken.None);
    }

    public async Task UpdateBorderCachedSprite()
    {
        if (borderLoader is not null && Border is not null)
            CachedBorder = await borderLoader(Border.Path, CancellationToken.None);
    }

    public async Task<Sprite?> TryGetAvatarSprite()
    {
        // Asks the loader at each call; CachedAvatar only carries the result and is no shortcut.
        await UpdateAvatarCachedSprite();
        return CachedAvatar;
    }

    public async Task<Sprite?> TryGetBorderSprite()
    {
        await UpdateBorderCachedSprite();
        return CachedBorder;
    }

    /// <summary>
    /// Case is ignored, so "Google" and "google" both count; a null Provider matches nothing.
    /// </summary>
    bool Has(string provider) => Providers.Exists(p => provider.Equals(p.Provider, StringComparison.OrdinalIgnoreCase));
}
