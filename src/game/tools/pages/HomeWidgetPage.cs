/*
 * Draws the home screen widget inside the menu from the texts and the last time of play kept in
 * PhoneSettings, with colours and pictures from the widget's config. HomeWidgetReloaded rebuilds
 * the page, so the settings are loaded again and the card follows them until OnClose.
 */
using System.Globalization;

namespace Game.Tools;

/// <summary>The widget as the phone's home screen shows it.</summary>
sealed class HomeWidgetPage(CancellationToken ended) : IDebugPage
{
    readonly Latest shown = new(ended);

    public string Title => "Home widget";

    public void Build(DebugPageView view)
    {
        // Rebuild comes back here without calling OnClose, so each build takes a new token from
        // shown for its subscription.
        Mediator.Subscribe<HomeWidgetReloaded>(_ => view.Rebuild(), shown.Start());
        var phone = PhoneSettings.Load();
        if (phone.WidgetTexts is { } texts)
            AddCard(view.AddSpace(440), texts, phone.WidgetLastPlayedAt is not null);
        else
            view.AddText("", "Nobody has signed in on this phone yet.");
        view.AddText("Last played: ", phone.WidgetLastPlayedAt is { } time ? DateTimeOffset.FromUnixTimeMilliseconds(time).ToLocalTime().ToString("g", CultureInfo.CurrentCulture) : "never");
    }

    public void OnClose() => shown.Stop();

    static void AddCard(SceneObject place, HomeWidgetTexts texts, bool hasPlayed)
    {
        // Ui.Build is written out because plain Build means this page's own method here.
        var look = BuiltInFiles.Load<HomeWidgetConfig>("config/widget")!;
        var frame = Ui.Build.Group(place, "Widget").Object.Add<Mask>(mask => mask.Corner = 56).At(0, 0, 920, 420, Alignment.MiddleCenter);
        var card = Ui.Build.Box(frame.Object, Boxes.Mist(Read(look.BackgroundTop), Read(look.BackgroundBottom)), "Card").Fill();
        // The picture depends on the local time; when the config has none for it, the card goes
        // without.
        if (look.ImageAt(DateTime.Now) is { } image)
            Ui.Build.Picture(card.Object, "default").At(40, 0, 340, 340, Alignment.MiddleLeft).Sprite = Sprite.Load(image);
        Ui.Build.Reading(card.Object, hasPlayed ? texts.PlayedTitle : texts.NotPlayedTitle, PhoneLook.Title.In(Read(look.Text)), TextAlign.Center).At(40, 60, 470, 150, Alignment.UpperRight);
        var button = new SceneObject("Button", card.Object).Add<Image>(plate => (plate.Color, plate.Corner) = (Read(look.Button), 50)).At(80, 60, 390, 110, Alignment.LowerRight);
        Ui.Build.Text(button.Object, hasPlayed ? texts.PlayedButton : texts.NotPlayedButton, PhoneLook.Title.In(Read(look.Text))).Fill(20, 0, 20);
    }

    /// <summary>
    /// A colour that cannot be read becomes white, so a mistake in the config still leaves a card
    /// to look at.
    /// </summary>
    static Color Read(string color) => Colorutilities.TryParseColor(color, out var read) ? read : Color.White;
}
