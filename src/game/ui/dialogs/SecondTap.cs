namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>The second tap of a finger that has just opened a question. It would answer what nobody has read yet.</summary>
public static class SecondTap
{
    const float Seconds = 0.5f;

    /// <summary>Keeps every touch from the question for its first half second.</summary>
    public static void Catch(SceneObject question)
    {
        var cover = new SceneObject("SecondTap", question);
        cover.Transform.FillParent();
        cover.Add<Image>(image => image.Color = Color.Clear);
        Tween.After(Seconds, cover.Destroy, new() { RealTime = true, Target = cover.Transform });
    }
}
