namespace Practice.Machines;

/// <summary>The machine's inside, in fixed steps: the same seed and commands give the same balls.</summary>
sealed class ClawSimulation(int seed)
{
    const float StepTime = 1f / 120;
    const float DropTime = 6;

    readonly Random random = new(seed);
    double due;
    float dropped;
    bool isOpen;

    public bool IsDropping { get; private set; }
    public bool IsAtRest => !IsDropping;

    public bool StartGrab()
    {
        if (IsDropping) return false;
        return isOpen = true;
    }

    public void CloseGrab() => isOpen = false;

    public bool Press(Direction direction) => isOpen;

    public bool Stop() => true;

    public bool Catch()
    {
        if (!isOpen) return false;
        (isOpen, IsDropping, dropped) = (false, true, 0);
        return true;
    }

    public void Advance(TimeSpan time, Action<BallColor?> ended)
    {
        for (due += time.TotalSeconds; due >= StepTime; due -= StepTime)
        {
            if (!IsDropping || (dropped += StepTime) < DropTime) continue;
            IsDropping = false;
            ended(random.Next(2) == 0 ? null : (BallColor)random.Next(5));
        }
    }
}
