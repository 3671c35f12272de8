/*
 * Builds the popup's view of an offer as one vertical column on a card that is fitted to its
 * content in height, and keeps the button row within its width. Create adds title, text, tray,
 * time and button row in the order in which they stand, while Free takes face, picture and day
 * badge out of the column so that they can be placed by hand. Show and the base class write to the
 * fields set here, so Create has to run before Bind.
 */
namespace Game.Shop;

public sealed partial class ClaimableOfferPopupView
{
    /// <summary>
    /// Inside is what the column's side padding leaves of the card: 940 - 2 * 40 = 860.
    /// </summary>
    const float Width = 940, Inside = 860;

    Image back = null!, background = null!;
    RemotePicture picture = null!;
    Label title = null!, text = null!;
    Tag day = null!, time = null!;
    LayoutElement tray = null!, button = null!;
    LayoutGroup call = null!;

    public static ClaimableOfferPopupView Create(SceneObject parent)
    {
        var view = Build.Group(parent, "Offer").Object.Add<ClaimableOfferPopupView>().At(0, 130, Width, 1200, Alignment.MiddleCenter);
        var card = view.Object;
        view.back = card.Add<Image>();
        card.Add<LayoutGroup>(column =>
        {
            (column.Direction, column.Alignment, column.SizesChildren) = (Direction.Vertical, Alignment.UpperCenter, Axes.Both);
            (column.Padding, column.Spacing) = (new Padding(40, 276, 40, 64), new(0, 38));
        });
        card.Add<ContentFitter>(fitter => fitter.Fits = Axes.Vertical);

        var face = Free(Build.Group(card, "Face").Object.Add<Mask>(mask => mask.Corner = 66)).Fill(6, 9, 6, 6);
        view.background = Build.Group(face.Object, "Background").Object.Add<Image>().Fill();
        // The picture is 589 high and starts 340 above the card, so it reaches 249 down into it;
        // the column's top padding of 276 starts the title below that.
        view.picture = Free(RemotePicture.Create(card)).At(0, -340, 800, 589, Alignment.UpperCenter);
        view.day = Free(Build.Badge(card, "", Tone.Gold, 108)).At(134, 70, Alignment.UpperRight);
        view.day.Transform.LocalAngles = new(0, 0, -7);
        view.title = Build.Text(card, "", TextStyles.Prize(112));
        view.title.Object.Add<LayoutElement>(element => element.PreferredSize = new(Inside, 116));
        view.text = Build.Reading(card, "", TextStyles.Black(46).Outlined(), TextAlign.Center);
        var tray = Build.Box(card, Boxes.Tray(), "Tray").Object;
        tray.Add<LayoutGroup>(group => (group.Alignment, group.Padding, group.SizesChildren) = (Alignment.MiddleCenter, new Padding(30), Axes.None));
        view.tray = tray.Add<LayoutElement>();
        // The tray has a padding of 30 on either side, hence 60 less: the rewards get 800.
        view.AddRewards(tray, 24, Inside - 60, Alignment.MiddleCenter).Sized(Inside - 60, 252);
        view.time = view.AddTime(card, 76);
        view.call = Build.Row(card, 40);
        view.button = view.AddAction(view.call.Object, 168, 84).Object.Add<LayoutElement>();
        view.AddDiscount(view.call.Object, 72, 104, 30);
        return view;

        static T Free<T>(T component)
            where T : Component
        {
            (component.Object.Get<LayoutElement>() ?? component.Object.Add<LayoutElement>()).IgnoresLayout = true;
            return component;
        }
    }

    // A long price pushes nothing over the edge.
    protected override void OnLateFrame()
    {
        // A row that prefers 1000 is scaled by 860 / 1000 = 0.86, button and discount alike; Min
        // keeps a narrower one at its own size.
        var scale = Math.Min(1, Inside / Layout.PreferredSize(call.Transform).X);
        call.Transform.LocalScale = new(scale, scale, 1);
    }
}
