/*
 * Keeps the table of open viewers, keyed by session id. Open checks the machine and GStreamer
 * before it creates a Viewer and enters him, Find looks him up for later requests, and End takes
 * him out and disposes him. Once a second the background loop ends those whose IsGone has become
 * true, and at shutdown it ends whoever is left. Requests, sockets and this loop use the table at
 * the same time, so it is a concurrent one.
 */
using System.Collections.Concurrent;
using Media;
using Practice.Control;
using Practice.Machines;

namespace Practice.Streaming;

/// <summary>Brings the cameras' pictures to their viewers, and forgets viewers who have vanished.</summary>
public sealed class MediaServer(MachineHall hall, SwitchBoard switches, Interruptions interruptions, ILogger<MediaServer> log) : BackgroundService
{
    readonly ConcurrentDictionary<string, Viewer> viewers = new();

    /// <summary>Disturbs a machine's stream for a while.</summary>
    public void Interrupt(string machine, Interruption how, TimeSpan time)
    {
        interruptions.Start(machine, how, time);
        if (how != Interruption.Signalling)
            return;
        // Viewers look up the other two interruptions themselves at each picture; sockets that are
        // already open have to be cut here.
        foreach (var viewer in viewers.Values)
            if (viewer.Machine.Name == machine)
                viewer.HangUp();
    }

    internal bool IsInterrupted(string machine, Interruption how) => interruptions.IsOn(machine, how);

    /// <summary>A new viewer of this machine; without one, the HTTP status says why. A viewer who makes the offer himself brings it along.</summary>
    internal (Viewer? Viewer, int Status) Open(string machineName, string? offer = null)
    {
        if (hall.Find(machineName) is not { } machine)
            return (null, StatusCodes.Status404NotFound);
        if (!machine.IsOn)
            return (null, StatusCodes.Status503ServiceUnavailable);
        if (GStreamer.MissingForSending is { } missing)
        {
            log.LogWarning("The machines can't be shown: {Missing}", missing);
            return (null, StatusCodes.Status503ServiceUnavailable);
        }
        // The DistantLine switch is read once, so turning it later changes only viewers opened
        // after that.
        var viewer = new Viewer(machine, interruptions, switches.Current.DistantLine, offer);
        viewers[viewer.Id] = viewer;
        return (viewer, StatusCodes.Status200OK);
    }

    /// <summary>
    /// The id has to belong to this machine: a valid id under another machine's name finds nobody.
    /// </summary>
    internal Viewer? Find(string machineName, string id) =>
        viewers.TryGetValue(id, out var viewer) && viewer.Machine.Name == machineName ? viewer : null;

    internal void End(Viewer viewer)
    {
        // Only the caller whose removal succeeds disposes the viewer, so the loop, a goodbye and a
        // DELETE may all end the same one.
        if (viewers.TryRemove(viewer.Id, out _))
            viewer.Dispose();
    }

    protected override async Task ExecuteAsync(CancellationToken end)
    {
        switches.Changed += ShowTimecode;
        try
        {
            while (true)
            {
                await Task.Delay(TimeSpan.FromSeconds(1), end);
                foreach (var viewer in viewers.Values)
                    if (viewer.IsGone)
                        End(viewer);
            }
        }
        catch (OperationCanceledException) when (end.IsCancellationRequested)
        {
            switches.Changed -= ShowTimecode;
            foreach (var viewer in viewers.Values)
                End(viewer);
        }
    }

    void ShowTimecode(Switches before, Switches after)
    {
        foreach (var machine in hall.Machines)
            machine.HasTimecode = after.Timecode;
    }
}
