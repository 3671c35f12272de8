using System.Runtime.InteropServices;

namespace Practice.Tests;

/// <summary>
/// The line between a server and the apps of this process, as it is in a lift or on a train: nothing is refused, packets are
/// lost without a word, and the system keeps what was sent and delivers it later. Needs Linux, but no rights.
/// </summary>
public sealed unsafe partial class TestLine(int port)
{
    const int SocketLevel = 1, AttachFilter = 26, DetachFilter = 27;
    const string Listening = "0A";

    readonly HashSet<string> buried = [];

    [StructLayout(LayoutKind.Sequential)]
    struct Instruction
    {
        public ushort Code;
        public byte IfTrue, IfFalse;
        public uint Value;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct Filter
    {
        public ushort Length;
        public Instruction* Code;
    }

    sealed record End(int Handle, string Id, bool IsApp, bool IsListener);

    /// <summary>Nothing gets through, nor does anybody connect.</summary>
    public void Cut() => Lose(_ => true);

    /// <summary>What is asked gets through, what is answered does not. New connections work.</summary>
    public void CutAnswers() => Lose(end => end.IsApp);

    /// <summary>The app has another address now: its present connections are dead for good, new ones work.</summary>
    public void ChangeAddress() => buried.UnionWith(Lose(end => !end.IsListener));

    public void Restore()
    {
        var nothing = 0;
        foreach (var end in Ends().Where(end => !buried.Contains(end.Id)))
            _ = setsockopt(end.Handle, SocketLevel, DetachFilter, &nothing, sizeof(int));
    }

    [LibraryImport("libc", SetLastError = true)]
    private static partial int setsockopt(int socket, int level, int name, void* value, int length);

    List<string> Lose(Func<End, bool> isLost)
    {
        // Its whole program: keep nothing.
        var code = new Instruction { Code = 6 };
        var filter = new Filter { Length = 1, Code = &code };
        var lost = new List<string>();
        foreach (var end in Ends().Where(isLost))
        {
            // One that has been closed meanwhile needs none.
            if (setsockopt(end.Handle, SocketLevel, AttachFilter, &filter, sizeof(Filter)) == 0)
                lost.Add(end.Id);
        }

        return lost;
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
                found.Add(new(int.Parse(handle.Name), id, PortOf(socket[2]) == port, socket[3] == Listening));
        }

        return found;
    }

    static int PortOf(string address) => Convert.ToInt32(address.Split(':')[1], 16);
}
