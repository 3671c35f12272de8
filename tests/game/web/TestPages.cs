using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Game.Tests.Web;

/// <summary>A web site of the test's own.</summary>
sealed class TestPages : IDisposable
{
    readonly HttpListener listener = new();

    public TestPages(Func<string, string> page)
    {
        Address = $"http://127.0.0.1:{FreePort()}/";
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = ServeAsync(page);
    }

    public string Address { get; }

    /// <summary>In which the last page was asked for.</summary>
    public string? Language { get; private set; }

    public void Dispose() => listener.Close();

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    async Task ServeAsync(Func<string, string> page)
    {
        while (listener.IsListening)
        {
            var request = await listener.GetContextAsync();
            Language = request.Request.Headers["Accept-Language"];
            request.Response.ContentType = "text/html; charset=utf-8";
            request.Response.Close(Encoding.UTF8.GetBytes($"""<!doctype html><meta name="viewport" content="width=device-width">{page(request.Request.Url!.AbsolutePath)}"""), willBlock: false);
        }
    }
}
