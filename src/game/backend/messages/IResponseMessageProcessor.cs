namespace Game.Backend;

/// <summary>A failed call in words: for the log and for the player.</summary>
public readonly record struct ResponseMessages(string LogMessage, string ResponseMessage);

public interface IResponseMessageProcessor
{
    ResponseMessages GetMessage(Response response, out IReadOnlyList<int> businessErrors, out IReadOnlyList<int> httpErrors);

    string GetUserMessage(int code);
}
