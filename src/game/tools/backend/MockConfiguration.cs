namespace Game.Tools;

public enum MockEndpointType
{
    /// <summary>Answers from the file when there is no mock server.</summary>
    MockServer = 0,

    CustomLogic = 1,
    Resources = 2,
}

/// <summary>A call that does not go to the back end.</summary>
public sealed record MockEndpointConfig
{
    public bool UseMock { get; init; }
    public Backend.HttpMethod Method { get; init; }
    public string UriPath { get; init; } = "";
    public MockEndpointType UseMockEndpoint { get; init; }

    /// <summary>What a mock server is asked for: the good answer or a failure.</summary>
    public bool MockSuccess { get; init; } = true;

    /// <summary>The name of the file with the answer, without its ending: a whole envelope of data and errors.</summary>
    public string JsonFile { get; init; } = "";
}

/// <summary>Which calls are answered by files or a mock server.</summary>
public sealed record MockConfiguration
{
    public bool IsEnabled { get; init; }
    public string MockServerUrl { get; init; } = "";

    /// <summary>Where the answers lie, under "assets".</summary>
    public string MockDataFolder { get; init; } = "";

    public IReadOnlyList<MockEndpointConfig> Endpoints { get; init; } = [];
}
