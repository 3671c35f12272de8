/*
 * Names the body formats that EngineHttpService translates into MIME types.
 */
namespace Game.Backend;

public enum ContentType
{
    Json,
    FormUrlEncoded,
    PlainText,
    OctetStream,
    Sdp,
}
