namespace Game.Profile;

/// <summary>One row of a history. Rows are lent by pools.</summary>
public abstract class AHistoryItem : Component
{
    public const float Width = 996, Height = 164;

    object? language;

    public object? Record { get; private set; }

    /// <summary>A row that shows the record already, in the player's language, stays as it is.</summary>
    public void Show(object record)
    {
        if (record.Equals(Record) && language == LocalizationService.Culture)
            return;
        (Record, language) = (record, LocalizationService.Culture);
        Setup(record);
    }

    protected abstract void Setup(object record);
}
