namespace Game.Profile;

/// <summary>One row of a history. Rows are lent by pools.</summary>
public abstract class AHistoryItem : Component
{
    public const float Width = 996, Height = 164;

    (object Record, object Language) shown;

    /// <summary>A row that shows the record already, in the player's language, stays as it is.</summary>
    public void Show(object record)
    {
        var wanted = (record, LocalizationService.Culture);
        if (wanted.Equals(shown))
            return;
        shown = wanted;
        Setup(record);
    }

    protected abstract void Setup(object record);
}
