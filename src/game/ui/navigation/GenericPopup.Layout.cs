namespace FenloLib.NavigationLayer;

public abstract partial class GenericPopup
{
    /// <summary>The full screen behind the panel.</summary>
    public CanvasGroup BackgroundCanvasGroup { get; private set; } = null!;

    /// <summary>What slides, grows or fades; full size too, the layout fills it.</summary>
    public CanvasGroup PanelCanvasGroup { get; private set; } = null!;

    /// <summary>A popup without content, asleep and active: it hides itself when it is initialised.</summary>
    protected static T New<T>(PopupKind kind)
        where T : GenericPopup, new()
    {
        var root = new SceneObject(typeof(T).Name);
        root.Add<Canvas>();
        root.Add<GameCanvasMatchWidthOrHeight>();
        var popup = root.Add<T>();
        popup.BackgroundCanvasGroup = NewLayer("Background").Add<CanvasGroup>();
        popup.PanelCanvasGroup = NewLayer("Panel").Add<CanvasGroup>();
        popup.playSound = kind is PopupKind.Page or PopupKind.Dialog or PopupKind.Sheet;
        popup.showAnimation = popup.hideAnimation = kind switch
        {
            PopupKind.Page => PopupAnimations.ComeFromRight,
            PopupKind.Dialog => PopupAnimations.Scale,
            PopupKind.Sheet => PopupAnimations.ComeFromBot,
            PopupKind.Cover => PopupAnimations.Fade,
            _ => PopupAnimations.None,
        };

        // Keeps touches from what lies behind, also where nothing is drawn.
        popup.BackgroundCanvasGroup.Object.Add<Image>(image => image.Color = Color.Clear);
        if (kind is PopupKind.Dialog or PopupKind.Sheet)
        {
            (popup.backdropBlur.Downsample, popup.backdropBlur.Iterations) = (2, 3);
            popup.backdropBlur.TargetImage = NewLayer("Blur", popup.BackgroundCanvasGroup.Object).Add<Image>();
            NewLayer("Dim", popup.BackgroundCanvasGroup.Object).Add<Image>(image => image.Color = Color.Hex(0x1A0B45, 0.65f));
        }
        return popup;

        SceneObject NewLayer(string name, SceneObject? parent = null)
        {
            var layer = new SceneObject(name, parent ?? root);
            layer.Transform.FillParent();
            return layer;
        }
    }
}
