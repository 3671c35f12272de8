namespace Game.Backend;

public sealed class ResponseMessageProcessor : IResponseMessageProcessor
{
    const int FirstBusinessCode = 1000;

    public ResponseMessages GetMessage(Response response, out IReadOnlyList<int> businessErrors, out IReadOnlyList<int> httpErrors)
    {
        businessErrors = [.. response.ErrorCodes.Where(code => code >= FirstBusinessCode)];
        httpErrors = [.. response.ErrorCodes.Where(code => code < FirstBusinessCode)];

        // What the back end says about its own business is more use to the player than the status of the line.
        var codes = businessErrors.Count > 0 ? businessErrors : httpErrors;
        var userMessage = codes.Count > 0
            ? string.Join('\n', codes.Select(GetUserMessage))
            : LocalizationService.Get(LocKeys.Shared.GenericError);
        return new ResponseMessages($"{response.ExceptionMessage}\n\nUrl = {response.Url}", userMessage);
    }

    public string GetUserMessage(int code) => LocalizationService.Get(ApplicationErrorTypeExtensions.ToFriendlyLocKey(code));
}
