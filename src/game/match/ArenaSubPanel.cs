using Game.Content;
using Game.MainMenu;

namespace Game.Match;

public sealed partial class ArenaSubPanel : MenuSubPanel
{
    public override string BusinessName => "Arena";

    public override int Priority => 20;

    public override string Icon => "arena";

    public override string TitleLocale => LocKeys.Arena.MenuTabArena;

    /// <summary>Loads the offers above the games; there are none yet.</summary>
    public Task RefreshArenaOffersAsync() => Task.CompletedTask;
}
