/*
 * Tells two kinds of profile customization apart, avatars and borders.
 */
namespace Game.Profile;

public enum CustomizationCategory
{
    Avatars,
    Borders,
}
