/*
 * Tells RewardTile which sprite its tile shows; the order carries no logic here.
 */
namespace Game.Ui;

public enum RewardState
{
    Waiting,
    Ready,
    Taken,
}
