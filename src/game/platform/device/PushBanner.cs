using System.Text.Json;

namespace Game.Platform;

/// <summary>Messages at the top of the phone, until they are tapped or have been there long enough; pushed ones only if its owner allows them.</summary>
internal static class PushBanner
{
    const int AboveDialogs = 1002;
    const float Margin = 40;

    // A text message may hold a code that has to be typed.
    const float Seconds = 4, TextMessageSeconds = 30;

    static SceneObject? push, textMessage;

    public static void Show(string? title, string? body)
    {
        if (PhoneSettings.Load().Permissions.GetValueOrDefault("android.permission.POST_NOTIFICATIONS", RuntimePermission.Status.Denied) != RuntimePermission.Status.Granted)
            return;
        push?.Destroy();
        push = Add(title, body, Seconds);
    }

    /// <summary>Shown and not written down anywhere: it may hold a code.</summary>
    public static void ShowTextMessage(string name, JsonElement content)
    {
        if (name != "text-message")
            return;
        var message = content.Deserialize<TextMessage>(JsonSerializerOptions.Web)!;
        textMessage?.Destroy();
        textMessage = Add(message.From, message.Text, TextMessageSeconds);
    }

    static SceneObject Add(string? title, string? body, float seconds)
    {
        var layer = PhoneLook.Layer("PushBanner", AboveDialogs);
        var card = PhoneLook.AddCard(layer, (title ?? "", PhoneLook.Title), (body ?? "", PhoneLook.Plain));
        var place = card.Transform;
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        place.AnchoredPosition = new Vector2(0, -Margin);
        card.Add<Button>(button => button.Clicked += layer.Destroy);
        Scene.Active.Add(layer);
        Tween.After(seconds, layer.Destroy, new() { RealTime = true, Target = layer.Transform });
        return layer;
    }

    sealed record TextMessage(string? From, string? Text);
}
