using Microsoft.AspNetCore.Authorization;

namespace Practice.Rules;

/// <summary>The few words that set a route apart from the others.</summary>
public static class RouteRules
{
    /// <summary>Answers without a token, and during maintenance.</summary>
    public static RouteHandlerBuilder Public(this RouteHandlerBuilder route) => route.WithMetadata(new AllowAnonymousAttribute());

    public static RouteHandlerBuilder Caches(this RouteHandlerBuilder route, Caching caching) => route.WithMetadata(caching);
}
