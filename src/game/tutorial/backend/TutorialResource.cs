/*
 * Sends the tutorial requests to the back end and wraps each answer's data in a model. The
 * response goes along with the model, so callers still see success and error codes. All requests
 * share one client and with it the same retry rules.
 */
namespace Game.Tutorial;

public interface ITutorialResource
{
    Task<Response<FtueGeneralConfig>> GetFtueGeneralConfig(IdTutorial id, CancellationToken token = default);

    /// <param name="status">One of <see cref="TutorialStatusConst"/>.</param>
    Task<Response<SuccessStatusModel>> UpdateTutorialStatus(IdTutorial id, string status, CancellationToken token = default);

    /// <summary>Those who seem to play the first match too.</summary>
    Task<Response<OpponentDummyLobby>> GetTutorialDummies(CancellationToken token = default);
}

public sealed class TutorialResource(IRestServiceBuilder builder) : ITutorialResource
{
    /// <summary>
    /// The retries hold for status posts as well, so the same status may reach the back end more
    /// than once.
    /// </summary>
    readonly IJentriRestService rest = builder.AuthorisedRestService()
        .Maintenance()
        .UnauthorisedRetry(3)
        .GeoRetry(1)
        .BusinessRetry((int)ApplicationErrorType.InvalidTutorialStatus)
        .DelayedRetry(10, Delay.Constant(500))
        .Build();

    public async Task<Response<FtueGeneralConfig>> GetFtueGeneralConfig(IdTutorial id, CancellationToken token)
    {
        var response = await rest.Get<FtueGeneralResponseDto>("api/ftue/" + PathOf(id), token: token);
        // The model is made even when Data is null, so a model does not prove success; the
        // response has to be asked.
        return new(response, new FtueGeneralConfig(response.Data));
    }

    public async Task<Response<SuccessStatusModel>> UpdateTutorialStatus(IdTutorial id, string status, CancellationToken token)
    {
        var response = await rest.Post<SuccessStatusResponseDto>("api/ftue", new TutorialStatusRequestDto(PathOf(id), status), token: token);
        return new(response, new SuccessStatusModel(response.Data));
    }

    public async Task<Response<OpponentDummyLobby>> GetTutorialDummies(CancellationToken token)
    {
        var response = await rest.Get<OpponentDummyLobbyDto>("api/ftue/dummy-opponents", token: token);
        return new(response, new OpponentDummyLobby(response.Data));
    }

    /// <summary>
    /// Gives the word used both in the address of the configuration and as the type in a status
    /// post. A new IdTutorial needs an arm here. Without one the exception comes out of the
    /// returned task, and SceneTutorialController would treat the start as refused.
    /// </summary>
    static string PathOf(IdTutorial id) => id switch
    {
        IdTutorial.FTUETutorial => "general",
        IdTutorial.CashFTUE => "cash",
        IdTutorial.BoosterFTUE => "booster",
        _ => throw new ArgumentOutOfRangeException(nameof(id), id, null),
    };
}

/// <summary>
/// Type is the word from PathOf, such as "cash", not the name of the enum value.
/// </summary>
public sealed record TutorialStatusRequestDto(string Type, string Status);
