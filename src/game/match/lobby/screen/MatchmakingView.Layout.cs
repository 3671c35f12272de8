/*
 * Builds the lobby's screen in code and keeps in fields what changes later. Create works from back
 * to front: heading, hollows, status lines, player sections, discs, ball pit and close button.
 * PlaceOf gives a seat's strip, and an opponent's hollow and section each get one with the same
 * measures, so the section covers the hollow.
 */
namespace Game.Match;

public sealed partial class MatchmakingView
{
    const int Seats = 3;
    /// <summary>
    /// Step leaves 74 between seats: their tops lie at 292, 770 and 1248, and the last one ends at
    /// 1652, above the status line at 1750.
    /// </summary>
    const float Margin = 44, FirstTop = 292, Step = 478, SeatHeight = 404;

    readonly SearchingPlayerSection[] sections = new SearchingPlayerSection[Seats];

    // What is seen of a seat that nobody has taken.
    readonly CanvasGroup[] searches = new CanvasGroup[Seats], versus = new CanvasGroup[Seats];
    Button closeButton = null!;
    SceneObject heading = null!;
    Label gameName = null!, grabs = null!, seconds = null!, timerText = null!, searchingText = null!;
    Tag prize = null!;
    ProgressBar count = null!;

    public static MatchmakingView Create(SceneObject parent)
    {
        var view = new SceneObject("Lobby", parent).Add<MatchmakingView>().Fill();
        var screen = view.Object;
        view.heading = Build.Group(screen, "Game").Object;
        view.heading.Transform.FillParent();
        view.gameName = Build.Text(view.heading, "", TextStyles.Heading, TextAlign.Left).At(48, 74, 850, 64);
        var facts = Build.Row(view.heading, 16, Alignment.MiddleLeft).At(48, 158, 984, 68);
        view.prize = Build.Chip(facts.Object, "cash", "");
        view.grabs = Build.Chip(facts.Object, "claw", "").Text;
        view.seconds = Build.Chip(facts.Object, "clock", "").Text;

        // A seat comes from below the screen, over the hollows that wait and out of the balls.
        for (var seat = 1; seat < Seats; seat++)
            view.searches[seat] = AddHollow(PlaceOf(screen, seat));
        // Both status labels lie in the same place, so only one should show text at a time.
        view.searchingText = Status();
        view.timerText = Status();
        view.count = Build.ProgressBar(screen, 0, "", height: 52).At(0, 1848, 660, 52, Alignment.UpperCenter);
        // Built from the last seat to the first, so that a seat rising from below passes behind
        // those above it.
        for (var seat = Seats - 1; seat >= 0; seat--)
            view.sections[seat] = SearchingPlayerSection.Create(PlaceOf(screen, seat), seat);
        // Entry 0 of searches and versus stays null, so loops over them must start at 1.
        for (var seat = 1; seat < Seats; seat++)
        {
            // Seat 1's disc spans 664 to 804 and so sits over the gap from 696 to 770.
            var disc = Build.Box(screen, SeatLook.Versus(), "Versus").At(470, FirstTop + Step * seat - 106, 140, 140).Object;
            Build.Text(disc, "VS", TextStyles.Black(64).Outlined()).Fill();
            view.versus[seat] = disc.Add<CanvasGroup>();
        }

        Build.Picture(screen, "ball-pit").At(0, -440, 1080, 640, Alignment.LowerCenter).Color = Palette.White.WithAlpha(0.9f);
        view.closeButton = Build.IconButton(screen, "i-close", Tone.Red).At(48, 52, Alignment.UpperRight);
        // CloseClicked is looked up at the click, so listeners may come after Create, or be
        // absent.
        view.closeButton.Clicked += () => view.CloseClicked?.Invoke();
        return view;

        Label Status() => Build.Text(screen, "", TextStyles.Heading).At(0, 1750, 984, 64, Alignment.UpperCenter);
    }

    static SceneObject PlaceOf(SceneObject screen, int seat)
    {
        // Offsets count down from the parent's top edge: seat 1 reaches from -770 to -1174.
        var top = FirstTop + Step * seat;
        var place = Build.Group(screen, "Place");
        (place.AnchorMin, place.AnchorMax) = (new(0, 1), new(1, 1));
        (place.OffsetMin, place.OffsetMax) = (new(Margin, -top - SeatHeight), new(-Margin, -top));
        return place.Object;
    }

    /// <summary>
    /// Returns the group inside the hollow, so fading it leaves the empty box in sight.
    /// </summary>
    static CanvasGroup AddHollow(SceneObject place)
    {
        var hollow = Build.Box(place, SeatLook.Empty(), "Hollow").Fill();
        var search = Build.Group(hollow.Object, "Search").Object.Add<CanvasGroup>().Fill();
        var window = Build.Box(search.Object, Boxes.FaceFrame(Color.Hex(0x5D39D8), 62), "Window").At(62, 64, 276, 276).Object;
        var glass = Build.Group(window, "Glass");
        // Anchored to the window's middle, which makes (0, 0) of the search path its centre; the
        // picture moves along as a child.
        glass.AnchorMin = glass.AnchorMax = new(0.5f);
        glass.Object.Add<MagnifyingGlassSearch>();
        Build.Picture(glass.Object, "i-search", 180).At(0, 0, Alignment.MiddleCenter);
        Build.Text(search.Object, "", TextStyles.Black(60).In(Palette.Lilac), TextAlign.Left).Says(LocKeys.Match.Searching).At(396, 148, 560, 64);
        return search;
    }
}
