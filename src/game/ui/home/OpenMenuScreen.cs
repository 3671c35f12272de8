/// <summary>Opens the home screen at one of its panels.</summary>
/// <param name="PopupType">The type of the panel.</param>
/// <param name="ItemToScroll">The section that the shop scrolls to, when the panel is the shop.</param>
/// <param name="OnCompleteAction">Runs once, when the panel stands or could not be opened.</param>
public readonly record struct OpenMenuScreen(PushMode PushMode, Type PopupType, StoreItemType ItemToScroll, Action? OnCompleteAction = null) : IScreenSort
{
    public OpenMenuScreen(PushMode pushMode, Type popupType, Action? onCompleteAction = null)
        : this(pushMode, popupType, StoreItemType.Offer, onCompleteAction)
    {
    }
}
