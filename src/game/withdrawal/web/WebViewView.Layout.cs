/*
 * Builds the bar's scene objects, keeps those that change later in fields, and turns button clicks
 * into the view's events. Create has to run before SetNavigationButtons or UpdateUrlText, which
 * use the fields it fills.
 */
namespace Game.Web;

public sealed partial class WebViewView
{
    Button back = null!, forward = null!;
    Label address = null!;
    Image secure = null!;

    public static WebViewView Create(SceneObject parent, float height)
    {
        var view = Build.Group(parent, "Bar").Object.Add<WebViewView>().Fill();
        (view.Transform.AnchorMin, view.Transform.OffsetMin) = (new(0, 1), new(0, -height));
        var bar = view.Object;
        view.back = Build.IconButton(bar, "i-back", Tone.Grape, 92);
        view.forward = Build.IconButton(bar, "i-forward", Tone.Grape, 92);
        view.address = Build.Text(bar, "", TextStyles.Label);
        view.secure = Build.Picture(bar, "lock", 54);
        var close = Build.IconButton(bar, "i-close", Tone.Red, 92);
        view.back.At(28, 16);
        view.forward.At(146, 16);
        close.At(26, 16, Alignment.UpperRight);
        view.address.Fill(340, 0, 144);
        // The lambdas look the event up at click time, so handlers subscribed after Create has
        // returned are still called.
        view.back.Clicked += () => view.OnBackClick?.Invoke();
        view.forward.Clicked += () => view.OnForwardClick?.Invoke();
        close.Clicked += () => view.OnCloseClick?.Invoke();
        view.SetNavigationButtons(false, false);
        return view;
    }
}
