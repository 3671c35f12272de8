/*
 * Names the request methods, which EngineHttpService sends in capitals.
 */
namespace Game.Backend;

public enum HttpMethod
{
    Get,
    Post,
    Put,
    Delete,
    Patch,
}
