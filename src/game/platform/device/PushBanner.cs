namespace Game.Platform;

/// <summary>Shows a push message at the top of the phone for a moment, if its owner allows that.</summary>
internal static class PushBanner
{
    const int AboveDialogs = 1002;
    const float Seconds = 4, Margin = 40;

    public static void Show(string? title, string? body)
    {
        if (PhoneSettings.Load().Permissions.GetValueOrDefault("android.permission.POST_NOTIFICATIONS", RuntimePermission.Status.Denied) != RuntimePermission.Status.Granted)
            return;
        var layer = PhoneLook.Layer("PushBanner", AboveDialogs);
        var card = PhoneLook.AddCard(layer, (title ?? "", PhoneLook.Title), (body ?? "", PhoneLook.Plain));
        var place = card.Transform;
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        place.AnchoredPosition = new Vector2(0, -Margin);
        card.Add<Button>(button => button.Clicked += layer.Destroy);
        Scene.Active.Add(layer);
        Tween.After(Seconds, layer.Destroy, new() { RealTime = true, Target = place });
    }
}
