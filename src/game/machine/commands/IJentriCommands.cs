namespace Game.JentriControls;

/// <summary>What a player can ask of a claw. Up on the pad moves it to the back of the machine, down to the front.</summary>
public interface IJentriCommands
{
    void MoveLeft();

    void MoveRight();

    void MoveForward();

    void MoveBack();

    void Catch();

    void Stop();
}
