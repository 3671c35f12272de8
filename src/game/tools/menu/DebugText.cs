namespace Game.Tools;

/// <summary>Keeps a text as it is now.</summary>
sealed class DebugText : Component
{
    public string Label { get; set; } = "";

    public Func<string> ValueProvider { get; set; } = () => "";

    protected override void OnFrame() => Object.Get<Label>()!.Text = $"{Label} {ValueProvider()}";
}
