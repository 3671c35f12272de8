namespace Game.Ui;

/// <summary>Keeps the compound text on its object in the selected language.</summary>
public sealed class CompoundLocalizationForcer : ALocalizationForcer
{
    protected override void SetText(string text) => Object.Get<CompoundText>()!.Text = text;
}
