using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Practice.Tests;

/// <summary>
/// The line between a server and the apps of this process, as it is in a lift or on a train: nothing is refused, packets are
/// lost without a word, and the system keeps what was sent and delivers it later. Needs Linux, but no rights.
/// </summary>
public sealed partial class TestLine(int port)
{
    // As Linux numbers them: how far a packet must still be allowed to go to be taken in. None comes with the most, not even from this computer.
    const int AddressLevel = 0, LeastDistance = 21, Any = 0, Unreachable = 255;
    const string Listening = "0A";

    readonly HashSet<string> buried = [];
    readonly Dictionary<int, Socket> usedPorts = [];

    sealed record End(int Handle, string Id, int Port, bool IsApp, bool IsListener);

    /// <summary>Nothing gets through, nor does anybody connect.</summary>
    public void Cut() => Lose(_ => true);

    /// <summary>What is asked gets through, what is answered does not. New connections work.</summary>
    public void CutAnswers() => Lose(end => end.IsApp);

    /// <summary>The app has another address now: its present connections are dead for good, new ones work.</summary>
    public void ChangeAddress() => buried.UnionWith(Lose(end => !end.IsListener));

    public void Restore()
    {
        foreach (var end in Ends().Where(end => !buried.Contains(end.Id)))
            Take(end, Any);
    }

    [LibraryImport("libc")]
    private static partial int setsockopt(int socket, int level, int name, in int value, int length);

    // One that has been closed meanwhile needs nothing.
    static void Take(End end, int least) => _ = setsockopt(end.Handle, AddressLevel, LeastDistance, least, sizeof(int));

    IEnumerable<string> Lose(Func<End, bool> isLost)
    {
        var lost = Ends().FindAll(end => isLost(end));
        lost.ForEach(end => Take(end, Unreachable));
        foreach (var end in lost.Where(end => end.IsApp))
            KeepPort(end.Port);
        return lost.Select(end => end.Id);
    }

    /// <summary>The server's end may outlive the app's by minutes: a new connection from the same port would run into it. The system gives out none that is taken.</summary>
    void KeepPort(int used)
    {
        if (usedPorts.ContainsKey(used))
            return;
        usedPorts[used] = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // At an address that nobody else needs.
        usedPorts[used].Bind(new IPEndPoint(new IPAddress([127, 2, (byte)(port >> 8), (byte)port]), used));
    }

    /// <summary>All sockets of this process that belong to the line.</summary>
    List<End> Ends()
    {
        // Number of the line, own address, other address, state; the tenth is the socket's id.
        var known = new[] { "tcp", "tcp6" }
            .SelectMany(family => File.ReadLines("/proc/self/net/" + family).Skip(1))
            .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Where(socket => PortOf(socket[1]) == port || PortOf(socket[2]) == port)
            .DistinctBy(socket => socket[9])
            .ToDictionary(socket => $"socket:[{socket[9]}]");
        var found = new List<End>();
        foreach (var handle in new DirectoryInfo("/proc/self/fd").GetFiles())
        {
            if (handle.LinkTarget is { } id && known.TryGetValue(id, out var socket))
                found.Add(new(int.Parse(handle.Name), id, PortOf(socket[1]), PortOf(socket[2]) == port, socket[3] == Listening));
        }

        return found;
    }

    static int PortOf(string address) => Convert.ToInt32(address.Split(':')[1], 16);
}
