/*
 * Turns the back end's list of seeming opponents into models, with a new ThemeSelection where an
 * avatar or border is missing.
 */
using Newtonsoft.Json;

namespace Game.Tutorial;

/// <summary>
/// JsonRequired makes reading fail when the property is absent or null, so below only the dto
/// itself is checked for null.
/// </summary>
public sealed record OpponentDummyLobbyDto([property: JsonRequired] List<OpponentDummyDto> Opponents);

public sealed record OpponentDummyDto([property: JsonRequired] string Nickname, [property: JsonRequired] CosmeticSelection Cosmetics);

/// <summary>Somebody who only seems to play.</summary>
public sealed record OpponentDummy(string Nickname, ThemeSelection Avatar, ThemeSelection Border);

public sealed class OpponentDummyLobby(OpponentDummyLobbyDto? dto)
{
    public IReadOnlyList<OpponentDummy> Opponents { get; } =
        [.. (dto?.Opponents ?? []).Select(one => new OpponentDummy(one.Nickname, one.Cosmetics.Avatar ?? new(), one.Cosmetics.Border ?? new()))];
}
