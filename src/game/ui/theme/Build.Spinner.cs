using System.Numerics;
using Engine;
using Game.Ui;

namespace Game.Theme;

public static partial class Build
{
    /// <summary>For things that load: the claw, which opens and closes while it turns.</summary>
    public static AdjustableSpinner Spinner(SceneObject parent, float size = 120)
    {
        var spinner = Add<AdjustableSpinner>(parent, "Spinner").Sized(size, size);
        foreach (var side in new[] { 1, -1 })
        {
            var half = Group(spinner.Object, "Half");
            half.FillParent();
            half.LocalScale = new Vector3(side, 1, 1);
            var finger = Picture(half.Object, "claw-finger", size);
            // Where the finger hangs from the head.
            finger.Transform.SetPivot(new Vector2(0.39f, 0.64f), keepPlace: true);
            finger.Object.Add<AnimatedRotation>(motion => (motion.TargetRotation, motion.Duration, motion.SpeedVariance) = (-24, 0.5f, 0));
        }
        Picture(spinner.Object, "claw-head").Fill();
        return spinner;
    }
}
