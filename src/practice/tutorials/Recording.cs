using System.Text.Json;
using Media;
using Practice.Machines;
using Practice.Matches;

namespace Practice.Tutorials;

/// <summary>
/// The match that new players practise with. A practice machine plays a fixed run in front of its own camera; the film and the script,
/// which says what to press when and who scores, come from that one run, so that picture, times and points agree.
/// </summary>
public static class Recording
{
    /// <summary>A machine whose balls lie well for the run below.</summary>
    const int Seed = 539;

    const int BitsPerSecond = 1_350_000;

    /// <summary>Pictures in a tenth of a second, in which the script counts.</summary>
    const int Tenth = ClawMachine.PicturesPerSecond / 10;

    /// <summary>How long the claw swings out after a key is let go.</summary>
    const int Settling = 4 * Tenth;

    static readonly TimeSpan Picture = TimeSpan.FromSeconds(1.0 / ClawMachine.PicturesPerSecond);

    static readonly JsonSerializerOptions readable = new(Json.Options) { WriteIndented = true };

    /// <summary>Every key once, and three grabs, each better than the one before.</summary>
    static readonly Move[] Run =
    [
        new("left", "Press to move left", 13), new("up", "Now away from you", 7), new("grab", "Drop the claw!", Opponents: [2, 0]),
        new("right", "Red balls are worth 5 points", 17), new("up", "A little further", 5), new("grab", "If it lights up, it’s yours!", Opponents: [0, 3]),
        new("right", "White ones are worth the most", 23), new("down", "Back towards you", 8), new("grab", "Drop the claw!", Opponents: [3, 1]),
    ];

    /// <param name="Hold">For how many pictures the key is held.</param>
    /// <param name="Opponents">What the opponents' own grabs bring meanwhile.</param>
    sealed record Move(string Action, string Text, int Hold = 0, int[]? Opponents = null);

    sealed record Step(int Order, string Start, string End, string Action, string Text, Activity[] Activities);

    sealed record Activity(string Player, double Delay, int Amount, double Duration = 0, string Type = "grab");

    /// <summary>Writes "match.mp4" and "steps.json" into the folder.</summary>
    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        using var machine = new ClawSimulation(Seed) { HasWideLamp = true };
        using var camera = new Camera(new Scenery());
        using var film = new VideoWriter(Path.Combine(folder, "match.mp4"), ClawMachine.PictureWidth, ClawMachine.PictureHeight, ClawMachine.PicturesPerSecond, BitsPerSecond);
        var filmed = 0;
        var steps = new List<Step>();
        foreach (var move in Run)
        {
            var start = filmed;
            machine.StartGrab();
            var activities = move.Opponents is { } points ? Grab(points) : Steer(move);
            while (filmed % Tenth > 0)
                Film();
            steps.Add(new Step(steps.Count + 1, Time(start), Time(filmed), move.Action, move.Text, activities));
        }
        // The last step has to end before the film does.
        for (var i = 0; i < ClawMachine.PicturesPerSecond; i++)
            Film();
        film.Finish();
        File.WriteAllText(Path.Combine(folder, "steps.json"), JsonSerializer.Serialize(new { steps }, readable) + "\n");

        Activity[] Steer(Move move)
        {
            machine.Press(move.Action switch { "left" => Direction.Left, "right" => Direction.Right, "up" => Direction.Forward, _ => Direction.Back });
            for (var i = 0; i < move.Hold; i++)
                Film();
            machine.Stop();
            for (var i = 0; i < Settling; i++)
                Film();
            return [];
        }

        Activity[] Grab(int[] opponents)
        {
            var start = filmed;
            double fallen = 0;
            machine.Catch();
            while (machine.IsDropping)
            {
                Film();
                if (fallen == 0 && machine.Caught is not null)
                    fallen = Math.Round((double)(filmed - start) / ClawMachine.PicturesPerSecond, 1);
            }
            var points = machine.Caught is { } ball ? Luck.Points(ball) : 0;
            return [new("user", fallen, points), new("opponent1", 1.5, opponents[0]), new("opponent2", 3, opponents[1])];
        }

        void Film()
        {
            camera.Film(machine);
            film.Write(camera.Picture);
            machine.Advance(Picture, _ => { });
            filmed++;
        }
    }

    static string Time(int pictures) => TimeSpan.FromSeconds((double)pictures / ClawMachine.PicturesPerSecond).ToString(@"hh\:mm\:ss\.fff");
}
