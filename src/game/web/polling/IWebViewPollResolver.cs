namespace Game.Web;

/// <summary>Turns a final value into the flow's result.</summary>
public interface IWebViewPollResolver<in TTerminal, out TResult>
{
    TResult ResolveFromPoll(TTerminal terminal, string? message);
}
