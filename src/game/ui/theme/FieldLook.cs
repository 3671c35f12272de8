namespace Game.Ui;

/// <summary>Shows whether a field is typed in, and whether what stands in it was refused.</summary>
public sealed class FieldLook : Component
{
    bool isWrong;

    public Image Paper { get; set; } = null!;

    public bool IsWrong
    {
        get => isWrong;
        set
        {
            isWrong = value;
            Show();
        }
    }

    protected override void OnCreate()
    {
        Object.Get<InputField>()!.StateShown += (_, _) => Show();
        Show();
    }

    void Show()
    {
        var field = Object.Get<InputField>()!;
        Paper.Sprite = Boxes.Field(field.IsFocused, isWrong);
        // At rest a long text ends in "…"; while it is typed all of it can be reached.
        field.TextLabel.Overflow = field.IsFocused ? Overflow.Overflow : Overflow.Ellipsis;
    }
}
