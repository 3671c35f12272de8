/*
 * Plays one machine's live stream in a popup, without a match, beside a points table filled from a
 * fresh GameModel and the settings panel. Create lays out the parts; OnReady makes the stream
 * interactor and listens for OpenMachineDebugStream. Such a message leads to OpenView, which
 * starts the stream and opens the popup. Closing or destroying the view stops the stream.
 */
namespace Game.Tools;

/// <summary>Shows the live picture of a machine without a match.</summary>
public readonly record struct OpenMachineDebugStream(string MachineId) : ISystemEvent;

/// <summary>One machine's picture, with the table of points and the settings that a match has.</summary>
public sealed class MachineStreamDebugView : GenericPopup
{
    const string SignallingPath = "/webrtc-session.json", ApplicationName = "live";

    [Inject] readonly IStreamConnectionFactory connections = null!;
    [Inject] readonly IStreamFrameRateLimiter frameRateLimiter = null!;

    MachineStreamInteractor stream = null!;
    StreamView streamView = null!;

    public override string BusinessName => "MachineStreamDebug";

    public override Floor Floor => Floor.Dialogs;

    public static MachineStreamDebugView Create()
    {
        var view = New<MachineStreamDebugView>(PopupKind.Cover);
        var place = view.PanelCanvasGroup.Object;
        view.streamView = StreamView.Create(place);
        PointsTable.Create(place).SetBallValues(new GameModel().BallValues);
        var settings = MachineSettings.Create(place);
        settings.OnLeave = () =>
        {
            settings.CloseGenericPanel(false, 0.4f).Forget();
            view.Close();
        };
        Build.IconButton(place, "i-gear", Tone.Grape).At(44, 42, Alignment.UpperRight).Clicked = settings.OnShow;
        return view;
    }

    protected override void OnReady()
    {
        stream = new(connections, frameRateLimiter);
        stream.StreamUnavailable += reason =>
        {
            Mediator.Raise(new ShowInfoExternal(reason));
            Close();
        };
        this.Listen<OpenMachineDebugStream>(message => OpenView(message.MachineId));
        OnBeforeClose += stream.Stop;
    }

    protected override void OnFocus(bool gained)
    {
        if (gained)
            stream.Restart();
    }

    protected override void OnDestroy() => stream.Stop();

    void OpenView(string machineId)
    {
        // The message can come again while a picture is running, so the former stream ends before
        // the next takes over the same StreamView.
        stream.Stop();
        // Cuts the four letters "http" and puts "ws" in their place, so http becomes ws and https
        // becomes wss. ActiveUrl must therefore begin with http.
        var signalling = "ws" + AppDeclinationManager.AppDeclination.ActiveUrl["http".Length..] + SignallingPath;
        stream.Start(streamView, new(MachineStreamType.WebRtc, machineId, ApplicationName, signalling, null), () => null);
        OpenAsync().Forget();
    }
}
