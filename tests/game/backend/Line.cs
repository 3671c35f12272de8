/*
 * Takes the place of the network under an HttpClient. A test first queues answers by chained
 * calls, each stored as a function under the path chosen last. SendAsync then records the request,
 * finds the queue for its path or else the general one, and runs the next function with the
 * request's token.
 */
using System.Net;
using System.Text;

namespace Game.Tests.Backend;

/// <summary>
/// At is the game time of sending, from which tests work out the waits between attempts.
/// </summary>
internal sealed record Sent(string Method, string Url, Dictionary<string, string> Headers, string Body, double At);

/// <summary>The network of a test: keeps what was sent and answers as told, the last answer for all that follow.</summary>
internal sealed class Line : HttpMessageHandler
{
    readonly Dictionary<string, Queue<Func<CancellationToken, Task<HttpResponseMessage>>>> answers = [];
    /// <summary>
    /// Until At is called, answers go to the general queue, which serves paths without one of their
    /// own.
    /// </summary>
    string path = "";

    public List<Sent> Sent { get; } = [];

    /// <summary>Requests that still wait for their answer.</summary>
    public int Open { get; private set; }

    /// <summary>The answers that follow are for this path alone.</summary>
    public Line At(string path)
    {
        this.path = path;
        return this;
    }

    public Line Answers(int status, string body, params (string Name, string Value)[] headers) =>
        Does(_ => Task.FromResult(Answer(status, body, headers)));

    /// <summary>Answers with the body once it is there, or ends with the request.</summary>
    public Line AnswersLater(out TaskCompletionSource<string> body, params (string Name, string Value)[] headers)
    {
        var later = body = new TaskCompletionSource<string>();
        // Tied to the token, so a body that never comes still lets a timeout or a cancellation end
        // the request.
        return Does(async token => Answer(200, await later.Task.WaitAsync(token), headers));
    }

    public Line Hangs() => AnswersLater(out _);

    public Line Breaks() => Does(_ => throw new HttpRequestException("The connection was refused."));

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
    {
        // Headers are read as they were set, without parsing. A request without content adds none
        // of its own.
        var headers = request.Headers.NonValidated.Concat(request.Content?.Headers.NonValidated ?? default)
            .ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase);
        var body = request.Content is null ? "" : await request.Content.ReadAsStringAsync(token);
        Sent.Add(new Sent(request.Method.Method, request.RequestUri!.AbsoluteUri, headers, body, Engine.Clock.GameNow));
        // The request is already recorded here, even if no queue fits and the lookup throws.
        var answers = this.answers.GetValueOrDefault(request.RequestUri.AbsolutePath) ?? this.answers[""];
        Open++;
        try
        {
            // With two answers queued, the first request removes one and the second merely looks
            // at the other, which therefore serves all later ones.
            return await (answers.Count > 1 ? answers.Dequeue() : answers.Peek())(token);
        }
        finally
        {
            // Also counts down when the answer fails or is cancelled.
            Open--;
        }
    }

    static HttpResponseMessage Answer(int status, string body, (string Name, string Value)[] headers)
    {
        var answer = new HttpResponseMessage((HttpStatusCode)status) { Content = new StringContent(body, Encoding.UTF8, "application/json") };
        foreach (var (name, value) in headers)
            answer.Headers.TryAddWithoutValidation(name, value);
        return answer;
    }

    Line Does(Func<CancellationToken, Task<HttpResponseMessage>> answer)
    {
        if (!answers.TryGetValue(path, out var queue))
            answers[path] = queue = [];
        queue.Enqueue(answer);
        return this;
    }
}
