public sealed partial class LoadingSpinner
{
    const int Order = 900;

    /// <summary>Short calls end before anything is seen.</summary>
    const float Patience = 0.15f;

    /// <summary>
    /// Faded on its own, apart from the panel's group, which the popup's animation drives.
    /// </summary>
    CanvasGroup picture = null!;

    public static LoadingSpinner Create()
    {
        var spinner = New<LoadingSpinner>(PopupKind.Cover);
        spinner.Object.Get<Canvas>()!.Order = Order;
        spinner.picture = Build.Group(spinner.PanelCanvasGroup.Object, "Picture").Object.Add<CanvasGroup>().Fill();
        spinner.picture.Object.Add<Image>(dim => dim.Color = Palette.Ink.WithAlpha(0.55f));
        Build.Spinner(spinner.picture.Object, 220).At(0, 0, Alignment.MiddleCenter);
        return spinner;
    }

    protected override void OnEnable()
    {
        // Starts clear at each activation: a wait of 0.1 seconds shows nothing, and the picture is
        // full after 0.15 + 0.2 = 0.35 seconds.
        picture.Alpha = 0;
        picture.FadeTo(1, 0.2f, new() { Delay = Patience, RealTime = true });
    }

    /// <summary>
    /// Also ends a fade that is still in its delay.
    /// </summary>
    protected override void OnDisable() => Tween.StopAll(picture);
}
