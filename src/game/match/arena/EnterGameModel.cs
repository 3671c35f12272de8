/*
 * Carries an entry request to the back end and turns its answer into the queue id that opens the
 * lobby.
 */
namespace Game.MainMenu.Arena;

public sealed class EnterGameRequestDto
{
    public string? GameConfigId { get; init; }

    public int Stake { get; init; }

    public string? UpdatedAt { get; init; }
}

public sealed class EnterGameResponseDto
{
    public string? QueueId { get; init; }
}

/// <summary>The place in a queue that an entry has bought.</summary>
public sealed class EnterGameModel
{
    public EnterGameModel(EnterGameResponseDto? dto)
    {
        if (dto is null)
            Debug.LogWarning("enter game response dto is null");
        else if (dto.QueueId is null)
            Debug.LogWarning("enter game model queue id is null");
        // Null after either warning; an empty id passes without one, so GamesCreatorController
        // checks the length too.
        QueueId = dto?.QueueId;
    }

    public string? QueueId { get; }
}
