namespace Game.Tools;

/// <summary>Makes it seen where a remote picture is missing, and what a screen looks like when all are.</summary>
sealed class PicturesPage(PictureDefaults pictures) : IDebugPage
{
    public string Title => "Stand-in pictures";

    public void Build(DebugPageView view)
    {
        view.AddText("", "They count for pictures that are asked for from now on.");
        view.AddButton($"Stand-ins: {pictures.Mode}", () =>
        {
            pictures.Mode = pictures.Mode == FallbackMode.Release ? FallbackMode.Debug : FallbackMode.Release;
            view.Rebuild();
        });
        view.AddButton($"Only stand-ins: {(pictures.ForceNullSprites ? "on" : "off")}", () =>
        {
            pictures.ForceNullSprites = !pictures.ForceNullSprites;
            view.Rebuild();
        });
    }
}
