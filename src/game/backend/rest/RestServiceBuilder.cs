/*
 * Collects the links of a retry chain in the order of the calls and turns them into one REST
 * service. Naming the service kind comes first, because that empties whatever was collected
 * before. Each link call then puts a maker on a stack, and Build joins the links from the last to
 * the first and hands the head to the service maker. Stack and service maker belong to the
 * builder, so only one chain can be put together at a time, and Build leaves both empty.
 */
namespace Game.Backend;

/// <summary>Names a kind of service, then the links of its retry chain in the order in which they are asked.</summary>
public interface IRestServiceBuilder
{
    IRestServiceBuilder JentriRestService();

    IRestServiceBuilder AuthorisedRestService();

    /// <summary>The service that most areas of the back end need, with its whole chain.</summary>
    IJentriRestService AuthorisedRestService(bool delayed);

    IRestServiceBuilder UnauthorisedRetry(int maxRetries);

    IRestServiceBuilder GeoRetry(int maxRetries);

    IRestServiceBuilder InputRetry();

    IRestServiceBuilder BusinessRetry(params IEnumerable<int> businessCodes);

    IRestServiceBuilder DelayedRetry(int maxRetries, Delay? delay = null);

    IRestServiceBuilder Throw();

    IRestServiceBuilder Suspended();

    IRestServiceBuilder Maintenance();

    /// <summary>
    /// Throws InvalidOperationException unless a service kind was named since the last build.
    /// </summary>
    IJentriRestService Build();
}

public sealed class RestServiceBuilder(
    IRestFactory factory,
    IGeoCheckService geoCheck,
    IConnectionIssueController connection,
    IResponseMessageProcessor processor,
    IAccountSuspender accountSuspender,
    IMaintenanceServiceInternal maintenanceService) : IRestServiceBuilder
{
    /// <summary>
    /// Makers, not links, because a link takes its successor in the constructor and the successor
    /// is only known once the later calls are made.
    /// </summary>
    readonly Stack<Func<ARetryPolicy?, ARetryPolicy>> policyStack = [];
    Func<IRetryPolicy?, IJentriRestService>? restServiceFunc;

    public IRestServiceBuilder JentriRestService() => SetService(factory.GetJentriRestService);

    public IRestServiceBuilder AuthorisedRestService() => SetService(factory.GetAuthorisedRestService);

    public IJentriRestService AuthorisedRestService(bool delayed)
    {
        // Suspension and maintenance are asked first because they look at any type of error;
        // behind the token refresh, an Unauthorized answer that carries their code could be taken
        // for a stale token.
        var chain = AuthorisedRestService().Suspended().Maintenance().UnauthorisedRetry(3).GeoRetry(1);
        return (delayed ? chain.DelayedRetry(3) : chain.Throw()).Build();
    }

    public IRestServiceBuilder UnauthorisedRetry(int maxRetries) => Push(next => new UnauthorisedRetryPolicy(maxRetries, next));

    public IRestServiceBuilder GeoRetry(int maxRetries) => Push(next => new GeoCheckRetryPolicy(geoCheck, maxRetries, next));

    public IRestServiceBuilder InputRetry() => Push(next => new InputRetryPolicy(connection, processor, next));

    /// <summary>
    /// The codes are read when Build makes the link, so a lazy sequence must still be readable
    /// then.
    /// </summary>
    public IRestServiceBuilder BusinessRetry(params IEnumerable<int> businessCodes) => Push(next => new BusinessErrorRetryPolicy(businessCodes, next));

    public IRestServiceBuilder DelayedRetry(int maxRetries, Delay? delay = null) => Push(next => new DelayedRetryPolicy(maxRetries, delay, next));

    // What stands behind it is never asked.
    public IRestServiceBuilder Throw() => Push(_ => new ThrowPolicy());

    public IRestServiceBuilder Suspended() => Push(next => new SuspendedAccountPolicy(accountSuspender, next));

    public IRestServiceBuilder Maintenance() => Push(next => new MaintenancePolicy(maintenanceService, next));

    public IJentriRestService Build()
    {
        try
        {
            if (restServiceFunc is null)
                throw new InvalidOperationException("No service has been registered.");

            // The last link gets null as its successor. With Suspended, Maintenance, Throw the
            // stack gives Throw first, then Maintenance in front of it, then Suspended, which is
            // the head and is asked first.
            ARetryPolicy? head = null;
            while (policyStack.TryPop(out var makeLink))
                head = makeLink(head);
            return restServiceFunc(head);
        }
        catch (Exception failure)
        {
            Debug.LogError($"[RestBuilder] Failed to build rest service. Exception: {failure}");
            throw;
        }
        finally
        {
            // Runs after a failure too, so a half-used stack cannot leak links into the next
            // chain.
            Clear();
        }
    }

    public IRestServiceBuilder SetService(Func<IRetryPolicy?, IJentriRestService> service)
    {
        // Links pushed before the service was named are dropped here.
        Clear();
        restServiceFunc = service;
        return this;
    }

    public IRestServiceBuilder Push(Func<ARetryPolicy?, ARetryPolicy> makeLink)
    {
        policyStack.Push(makeLink);
        return this;
    }

    public void Clear()
    {
        policyStack.Clear();
        restServiceFunc = null;
    }
}
