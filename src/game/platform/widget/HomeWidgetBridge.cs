namespace Game.Platform;

/// <summary>What the widget on the phone's home screen says: to whoever has never played, and to whoever has.</summary>
public sealed record HomeWidgetTexts(string NotPlayedTitle, string NotPlayedButton, string PlayedTitle, string PlayedButton);

/// <summary>The phone has drawn the widget anew.</summary>
public readonly record struct HomeWidgetReloaded : ISystemEvent;

/// <summary>The app's way to its widget on the phone's home screen. What is set is seen after the next reload.</summary>
public interface IHomeWidgetBridge
{
    void SetLastPlayedAt(long utcMilliseconds);

    void ClearLastPlayedAt();

    void SetTexts(HomeWidgetTexts texts);

    void Reload();
}

/// <summary>The simulated phone keeps the widget with its settings.</summary>
public sealed class HomeWidgetBridge : IHomeWidgetBridge
{
    public void SetLastPlayedAt(long utcMilliseconds) => PhoneSettings.Change(phone => phone.WidgetLastPlayedAt = utcMilliseconds);

    public void ClearLastPlayedAt() => PhoneSettings.Change(phone => phone.WidgetLastPlayedAt = null);

    public void SetTexts(HomeWidgetTexts texts) => PhoneSettings.Change(phone => phone.WidgetTexts = texts);

    public void Reload() => Mediator.Raise(new HomeWidgetReloaded());
}
