namespace Game.Session;

/// <summary>The ways to sign in that the player has, and those that he can add.</summary>
public sealed class ManageAccountView : Component
{
    [Inject] readonly IManageAccountController controller = null!;
    [Inject] readonly IPlayerModel player = null!;

    public event Action? Linked;

    /// <summary>Names the place in analytics.</summary>
    public string ScreenName { get; set; } = "";

    public IReadOnlyList<ConnectProviderView> Ways { get; set; } = [];

    protected override void OnCreate()
    {
        foreach (var way in Ways)
            way.Connect.Clicked += () => ConnectAsync(way.Provider).Forget();
        this.Listen<PlayerDataChanged>(_ => UpdateButtons());
    }

    protected override void OnEnable() => UpdateButtons();

    async Task ConnectAsync(LogInType provider)
    {
        if (await controller.ConnectProviderAsync(provider, ScreenName))
            Linked?.Invoke();
    }

    void UpdateButtons()
    {
        foreach (var way in Ways)
            way.IsConnected = player.ConnectedPlatforms.Contains(way.Provider);
    }
}
