namespace Toolkit;

/// <summary>Writes the app's version on the label of its object.</summary>
public sealed class VersionText : Component
{
    protected override void OnCreate() => Object.Get<Label>()!.Text = $"v. {AppVersion.Get()}";
}
