/*
 * Builds the bar's buttons and address field, and passes clicks on to the view's events, which are
 * looked up at each click, so listeners may come after Create.
 */
namespace Game.Web;

public sealed partial class WebViewView
{
    const float ButtonSize = 92;

    static readonly TextStyle AddressStyle = TextStyles.Label.In(Color.Hex(0xB9A9E8)) with { Size = 35 };

    Button back = null!, forward = null!;
    Label address = null!;
    Image secure = null!;

    public static WebViewView Create(SceneObject parent)
    {
        var view = Build.Box(parent, Boxes.PageBar(), "Bar").Object.Add<WebViewView>();
        var bar = view.Object;
        view.back = Build.IconButton(bar, "i-back", Tone.Grape, ButtonSize).At(28, 16);
        view.forward = Build.IconButton(bar, "i-forward", Tone.Grape, ButtonSize).At(146, 16);
        var close = Build.IconButton(bar, "i-close", Tone.Red, ButtonSize).At(26, 16, Alignment.UpperRight);

        var field = Build.Box(bar, Boxes.Counter(), "Address").Fill(264, 16, 144, 24).Object;
        view.secure = Build.Picture(field, "lock").At(20, 0, 54, 54, Alignment.MiddleLeft);
        view.address = Build.Text(field, "", AddressStyle, TextAlign.Left);
        // UpdateUrlText puts colour tags around the host; without this they would be read as text.
        view.address.IsRich = true;

        view.back.Clicked += () => view.OnBackClick?.Invoke();
        view.forward.Clicked += () => view.OnForwardClick?.Invoke();
        close.Clicked += () => view.OnCloseClick?.Invoke();
        return view;
    }

    /// <summary>
    /// The lock ends at 20 + 54 = 74, so the address starts at 88 beside it, and moves left to 34
    /// when it is hidden.
    /// </summary>
    void ShowLock(bool isSecure)
    {
        secure.Enabled = isSecure;
        address.Fill(isSecure ? 88 : 34, 0, 30);
    }
}
