/*
 * Reads the address from the running server's own feature; Single throws unless exactly one
 * address is there.
 */
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http.Features;

namespace Practice;

/// <summary>Where this server can be reached.</summary>
public sealed class Site(IServer server)
{
    public string Address => server.Features.GetRequiredFeature<IServerAddressesFeature>().Addresses.Single();
}
