namespace Game.Platform;

/// <summary>The phone's calendar.</summary>
public static class NativeCalendarBridge
{
    /// <summary>Answers a day between the earliest and the latest one; null when the player did not want to choose.</summary>
    /// <param name="token">Takes the question back.</param>
    public static async Task<DateOnly?> PickAsync(DateOnly initial, DateOnly earliest, DateOnly latest, CancellationToken token)
    {
        DateWheels wheels = null!;
        var choice = await PhoneDialog.AskAsync(
            LocalizationService.Get(LocKeys.Device.DateTitle), LocalizationService.Get(LocKeys.Device.DateText), [LocalizationService.Get(LocKeys.Shared.Ok), LocalizationService.Get(LocKeys.Account.Cancel)], token, card => wheels = DateWheels.Create(card, initial, earliest, latest));
        return choice == 0 ? wheels.Date : null;
    }
}
