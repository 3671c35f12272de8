/*
 * Answers HTTP requests on a loopback port, one after another, with the HTML that a function
 * returns for the requested path, until Dispose closes the listener.
 */
using System.Net;
using System.Text;

namespace Game.Tests.Withdrawal;

/// <summary>A web site of the test's own.</summary>
sealed class TestPages : IDisposable
{
    readonly HttpListener listener = new();

    public TestPages(Func<string, string> page)
    {
        Address = $"http://127.0.0.1:{Random.Shared.Next(20000, 60000)}/";
        listener.Prefixes.Add(Address);
        listener.Start();
        // Comes after Start, because the loop runs only while the listener is listening; the
        // constructor does not wait for it.
        _ = ServeAsync(page);
    }

    public string Address { get; }

    public void Dispose() => listener.Close();

    async Task ServeAsync(Func<string, string> page)
    {
        while (listener.IsListening)
        {
            var request = await listener.GetContextAsync();
            request.Response.ContentType = "text/html; charset=utf-8";
            request.Response.Close(Encoding.UTF8.GetBytes($"""<!doctype html><meta name="viewport" content="width=device-width">{page(request.Request.Url!.AbsolutePath)}"""), willBlock: false);
        }
    }
}
