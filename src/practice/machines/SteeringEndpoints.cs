/*
 * Lets a posted command drive a named machine: 404 when the hall has none of that name, 409 when
 * it is not free or does not obey, otherwise 200.
 */
namespace Practice.Machines;

/// <summary>Lets a tester steer a machine that nobody plays on.</summary>
public static class SteeringEndpoints
{
    record Steering(string Command);

    public static void MapSteering(this IEndpointRouteBuilder app) => app.MapPost("/practice/machines/{name}", (string name, Steering steering, MachineHall hall) =>
    {
        if (hall.Find(name) is not { } machine)
            return Results.NotFound();
        // IsFree is asked first, so not even "stop" reaches a machine that is taken.
        return machine.IsFree && Obeys(machine, steering.Command) ? Results.Ok(new { }) : Results.Conflict();
    });

    static bool Obeys(ClawMachine machine, string command)
    {
        // When no grab can be opened, the command itself is not tried.
        if (command != "stop")
            return machine.StartGrab() && Starts(machine, command);
        machine.Stop();
        return true;
    }

    static bool Starts(ClawMachine machine, string command) => command switch
    {
        "left" => machine.Press(Direction.Left),
        "right" => machine.Press(Direction.Right),
        "forward" => machine.Press(Direction.Forward),
        "back" => machine.Press(Direction.Back),
        "catch" => machine.Catch(),
        _ => false,
    };
}
