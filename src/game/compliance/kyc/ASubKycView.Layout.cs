namespace Game.Compliance;

public abstract partial class ASubKycView
{
    protected const float Margin = 52;

    /// <summary>All of it lies in the panel, which counts from its upper left corner.</summary>
    /// <param name="wayOn">On the golden button; none where the player can only wait.</param>
    protected static T New<T>(SceneObject panel, KycFlowState state, int lamp, string? wayOn, bool hasWayBack = false)
        where T : ASubKycView, new()
    {
        var view = Build.Group(panel, state.ToString()).Object.Add<T>(view => (view.State, view.Lamp, view.WayOn, view.HasWayBack) = (state, lamp, wayOn, hasWayBack)).Fill();
        view.Object.IsActive = false;
        return view;
    }

    /// <summary>Sentences in the middle.</summary>
    protected static Label Sentences(SceneObject parent, TextStyle style, float y, float height, float width = 800) =>
        Build.Reading(parent, "", style, TextAlign.UpperCenter).At(0, y, width, height, Alignment.UpperCenter);

    /// <summary>Its links open without leaving the form.</summary>
    protected static Label WithLinks(Label text)
    {
        (text.IsRich, text.LinkClicked) = (true, address => Mediator.Raise(new OpenWebViewPanel(address, PushMode.InFront)));
        return text;
    }

    protected static void AddPrivacyNote(SceneObject parent)
    {
        var note = Build.Box(parent, Boxes.Flat(Palette.Ink.WithAlpha(0.4f), 36), "Privacy").At(0, 262, 904, 139, Alignment.LowerCenter).Object;
        Build.Picture(note, "lock", 76).At(26, 0, Alignment.MiddleLeft);
        var words = Build.Reading(note, "", TextStyles.Reading.In(Palette.Lilac) with { Size = 35 }, TextAlign.Left).Says(LocKeys.Kyc.TermsPolicyText).At(124, 0, 740, 110, Alignment.MiddleLeft);
        words.HasEvenLines = true;
    }
}
