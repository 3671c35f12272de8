/*
 * Builds the violet missions card, which is a button as a whole. A click raises OpenMissions on
 * the mediator, and MissionsJourneyPanel opens on that message, so the card holds no reference to
 * the screen.
 */
namespace Game.Profile;

/// <summary>The way to the missions, which have yet to come.</summary>
public static class MissionsJourneyButton
{
    public static Button Create(SceneObject parent)
    {
        var card = RoadLook.Card(parent, isGold: false);
        card.Clicked += () => Mediator.Raise(new OpenMissions(PushMode.InFront));
        Build.Picture(card.Object, "mascot-missions").At(36, 18, 372, 517, Alignment.UpperRight);
        // Made with empty text; Says then ties it to a localisation key.
        Build.Text(card.Object, "", (TextStyles.Black(96) with { LetterSpacing = -0.01f }).Outlined(), TextAlign.Left).Says(LocKeys.Journey.Missions).At(56, 130, 540, 112);
        Build.Reading(card.Object, "", TextStyles.Reading with { Size = 44 }).Says(LocKeys.Journey.MoreComingSoon).At(60, 274, 520, 240);
        Build.Picture(card.Object, "lock").At(52, 30, 138, 138, Alignment.LowerRight);
        return card;
    }
}
