namespace Game.MainMenu.Arena;

/// <summary>How the games are laid out; the number is what the device remembers.</summary>
public enum ArenaLayout
{
    /// <summary>Large cards to swipe.</summary>
    Card = 0,

    /// <summary>Small cards, two in a row.</summary>
    Grid = 1,
}
