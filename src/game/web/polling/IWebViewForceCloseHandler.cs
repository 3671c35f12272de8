namespace Game.Web;

/// <summary>Ends a flow whose page the player has left before it was over.</summary>
public interface IWebViewForceCloseHandler<TResult>
{
    Task<TResult> HandleForceCloseAsync(CancellationToken ct);
}
