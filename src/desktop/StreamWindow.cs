/*
 * Shows one machine's video without the game around it. OpenAsync works out from the address which
 * kind of stream it is and whether the practice back end serves it, then builds a canvas whose
 * component gets its fields before it joins the scene. OnCreate starts the stream and, only for a
 * practice machine, adds the buttons; these end in Steer, which posts their commands in the order
 * of pressing.
 */
using System.Net.Http.Json;

namespace Desktop;

/// <summary>A bare window for ourselves: one machine's picture, and buttons to steer it when it is a practice machine.</summary>
sealed class StreamWindow : Component
{
    readonly HttpClient http = new();
    MachineStreamInteractor interactor = null!;
    MachineStreamModel stream = null!;
    Uri? steering;
    /// <summary>
    /// End of the chain of commands; each new one waits for it.
    /// </summary>
    Task sending = Task.CompletedTask;

    public static async Task OpenAsync(Uri url)
    {
        // Only an address on this machine can belong to the practice back end, so no other one
        // starts it.
        var practice = url.IsLoopback ? await PracticeBackEnd.FindOrStartAsync() : null;
        // Comparing the ports is enough, as the host is known to be this machine; its name and its
        // number thus count as the same.
        var isPractice = practice is not null && new Uri(practice.Address).Port == url.Port;
        // The machine's name comes from the fragment, #m1, for a web socket, and else from the
        // third segment: /live/m1/whep splits into /, live/, m1/ and whep, which gives m1.
        var stream = url.Scheme is "ws" or "wss"
            ? new MachineStreamModel(MachineStreamType.WebRtc, url.Fragment.TrimStart('#'), "live", url.GetLeftPart(UriPartial.Query), null)
            : new MachineStreamModel(MachineStreamType.Whep, url.Segments.ElementAtOrDefault(2)?.TrimEnd('/'), "live", url.AbsoluteUri, null);

        var settings = new DefaultStreamSettingsProvider(new StreamSettings { WhepAccessToken = isPractice ? practice!.VideoToken : null });
        var service = new EngineHttpService();
        var canvas = new SceneObject("Stream");
        canvas.Add<Canvas>();
        canvas.Add<StreamWindow>(window =>
        {
            window.interactor = new(new StreamConnectionFactory(settings, service, new StreamNetworkDiagnostics(service)), new StreamFrameRateLimiter(settings));
            window.stream = stream;
            window.steering = isPractice ? new Uri($"{practice!.Address}/practice/machines/{stream.Name}") : null;
        });
        Scene.Active.Add(canvas);
    }

    protected override void OnCreate()
    {
        interactor.Start(StreamView.Create(Object), stream, () => null);
        if (steering is not null)
        {
            AddButton("<", "left", 90, 100);
            AddButton(">", "right", 370, 100);
            AddButton("^", "forward", 230, 170);
            AddButton("v", "back", 230, 30);
            Build.Button(Object, "GRAB", Tone.Gold).At(40, 60, 300, 160, Alignment.LowerRight).Clicked = () => Steer("catch");
        }
    }

    protected override void OnFocus(bool gained)
    {
        if (gained)
            interactor.Restart();
    }

    protected override void OnDestroy()
    {
        interactor.Stop();
        http.Dispose();
    }

    void AddButton(string text, string command, float x, float y)
    {
        var button = Build.Button<HeldButton>(Object, text, Tone.Blue).At(x, y, 130, 130, Alignment.LowerLeft);
        button.Held = isHeld => Steer(isHeld ? command : "stop");
    }

    void Steer(string command)
    {
        sending = Send(sending);
        sending.Forget();

        // One after the other: a stop that overtakes its start would leave the claw running.
        async Task Send(Task before)
        {
            // The empty continuation runs after a failure too, so one lost command doesn't stop
            // those behind it.
            await before.ContinueWith(_ => { });
            using var answer = await http.PostAsJsonAsync(steering, new { command });
        }
    }

    /// <summary>Acts for as long as it is pressed.</summary>
    sealed class HeldButton : Button
    {
        public Action<bool>? Held { get; set; }

        public override void PointerDown(PointerEvent e)
        {
            base.PointerDown(e);
            Held?.Invoke(true);
        }

        public override void PointerUp(PointerEvent e)
        {
            base.PointerUp(e);
            Held?.Invoke(false);
        }
    }
}
