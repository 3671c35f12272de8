namespace Game.Theme;

public enum RewardState
{
    Waiting,
    Ready,
    Taken,
}
