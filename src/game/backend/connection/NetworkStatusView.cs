/*
 * Shows a number of bars by colour and height. The lit ones share one colour that depends on how
 * many there are, and the others shrink to their feet.
 */
namespace Game.Backend;

/// <summary>The quality of the line as up to three bars.</summary>
public sealed partial class NetworkStatusView : Component, INetworkStatusView
{
    static readonly Color inactive = Color.Hex(0x333333, 0.5f), poor = Color.Hex(0xE63333), fair = Color.Hex(0xF2B333), good = Color.Hex(0x33D94D);

    public void UpdateVisuals(int activeBars)
    {
        var active = activeBars switch { 1 => poor, 2 => fair, 3 => good, _ => inactive };
        zeroBar.Color = active;
        foreach (var (i, bar) in signalBars.Index())
        {
            // For 2, the first two bars are 24 and 42 high in the fair colour, and the third is 10
            // high and inactive.
            var isLit = i < activeBars;
            bar.Color = isLit ? active : inactive;
            bar.Transform.SetSize(Axis.Vertical, isLit ? LowestBar + i * Step : Foot);
        }
    }
}
