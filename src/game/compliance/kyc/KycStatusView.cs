/*
 * Builds the pages of the check that only show something and take no input. Each public factory
 * picks state, lamp, picture and texts, and hands them to Waiting or Result, which lay out the
 * page; Photo has a layout of its own. The views keep no data: what differs between them is
 * settled while they are built.
 */
namespace Game.Compliance;

/// <summary>Says with a picture and a few words how the check stands.</summary>
public sealed class KycStatusView : ASubKycView
{
    const float CardWidth = 560, CardHeight = 445, BadgeSize = 210;

    public static KycStatusView Collecting(SceneObject panel) => Waiting(panel, KycFlowState.DataCollectingProcess, LocKeys.Kyc.CollectingData, LocKeys.Kyc.CollectingDataText);

    public static KycStatusView Sending(SceneObject panel) => Waiting(panel, KycFlowState.DocumentSubmission, LocKeys.Kyc.DocumentSubmission, LocKeys.Kyc.DocumentSubmissionText);

    /// <summary>
    /// Shares its flow state with Verified, so the two can only be told apart by their words, not
    /// by the state.
    /// </summary>
    public static KycStatusView Submitted(SceneObject panel) =>
        Result(panel, KycFlowState.DocumentSubmitted, 5, "done", LocKeys.Kyc.DocumentSubmitted, LocKeys.Kyc.DocumentSubmittedText);

    /// <summary>Instead of the one before, when there is nothing left to wait for.</summary>
    public static KycStatusView Verified(SceneObject panel) =>
        Result(panel, KycFlowState.DocumentSubmitted, 5, "done", LocKeys.Kyc.VerificationCompleted, LocKeys.Kyc.VerificationSuccessfull);

    public static KycStatusView Failed(SceneObject panel) =>
        Result(panel, KycFlowState.DocumentVerificationFailed, 0, "question", LocKeys.Kyc.VerificationFailed, LocKeys.Kyc.VefiricationIssue);

    public static KycStatusView Duplicated(SceneObject panel)
    {
        var view = Result(panel, KycFlowState.DocumentDuplicated, 0, "question", LocKeys.Kyc.DataDuplicated, LocKeys.Kyc.ContactCustomerSupport);
        // Lies 60 further along both axes than the card from Result, so that two cards are seen,
        // one tilted.
        var second = Card(view, 280, 500);
        second.Transform.LocalAngles = new(0, 0, -9);
        // Made last, the second card would cover the badge and the words; as second among its
        // siblings it is drawn before them.
        second.Transform.SiblingIndex = 1;
        return view;
    }

    /// <summary>Explains why photos are wanted.</summary>
    public static KycStatusView Photo(SceneObject panel)
    {
        var view = New<KycStatusView>(panel, KycFlowState.PhotoVerificatrion, 4, LocKeys.Kyc.VerifyIdentityButton);
        Card(view, 96, 410);
        Build.Picture(view.Object, "selfie").At(560, 490, 340, 432);
        Sentences(view.Object, TextStyles.Reading with { Size = 48 }, 1050, 300).Says(LocKeys.Kyc.PhotoVerificationNeeded);
        AddPrivacyNote(view.Object);
        return view;
    }

    /// <summary>
    /// Passes no button label, unlike Result, since the player has nothing to confirm while the
    /// work goes on.
    /// </summary>
    static KycStatusView Waiting(SceneObject panel, KycFlowState state, string title, string text)
    {
        var view = New<KycStatusView>(panel, state, 3, null);
        Card(view, 220, 440);
        Say(view, title, text);
        Build.Spinner(view.Object, 220).At(0, 1270, Alignment.UpperCenter);
        return view;
    }

    static KycStatusView Result(SceneObject panel, KycFlowState state, int lamp, string badge, string title, string text)
    {
        var view = New<KycStatusView>(panel, state, lamp, LocKeys.Kyc.OkButton);
        Card(view, 220, 440);
        // The card ends at 220 + 560 = 780 across and 440 + 445 = 885 down. The badge reaches 860
        // and 910, so it sits on the corner and sticks out.
        Build.Picture(view.Object, badge).At(650, 700, BadgeSize, BadgeSize);
        Say(view, title, text);
        return view;
    }

    static Image Card(KycStatusView view, float x, float y) => Build.Picture(view.Object, "id-card").At(x, y, CardWidth, CardHeight);

    static void Say(KycStatusView view, string title, string text)
    {
        Build.Text(view.Object, "", TextStyles.Black(60)).Says(title).At(0, 960, 860, 70, Alignment.UpperCenter);
        Sentences(view.Object, TextStyles.Reading with { Size = 44 }, 1066, 240, width: 850).Says(text);
    }
}
