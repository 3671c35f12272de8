namespace Game.Content;

public static class PopupContext
{
    /// <summary>The name of the screen on which this view stands.</summary>
    public static string? GetBusinessName(object? owner) => owner switch
    {
        IGenericPopup popup => popup.BusinessName,
        Component { IsAlive: true } view => GetBusinessName(view.Transform),
        RectTransform place => place.Object.InParents<IGenericPopup>()?.BusinessName,
        _ => null,
    };
}
