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

    /// <summary>Sentences with links, which open without leaving the form.</summary>
    protected static Label Links(SceneObject parent, TextStyle style, TextAlign align)
    {
        var text = Build.Reading(parent, "", style, align);
        (text.IsRich, text.LinkClicked) = (true, address => Mediator.Raise(new OpenWebViewPanel(address, PushMode.InFront)));
        return text;
    }

    protected static void AddPrivacyNote(SceneObject parent)
    {
        var note = Build.Box(parent, Boxes.Flat(Palette.Ink.WithAlpha(0.4f), 36), "Privacy").At(0, 262, 904, 139, Alignment.LowerCenter).Object;
        Build.Picture(note, "lock", 76).At(26, 0, Alignment.MiddleLeft);
        Build.Reading(note, "", TextStyles.Reading.In(Palette.Lilac) with { Size = 35 }, TextAlign.Left).Says(LocKeys.Kyc.TermsPolicyText).Fill(124, 0, 32);
    }
}
