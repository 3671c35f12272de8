/*
 * Fills a dialog with one row each for Google and Apple and hands them to a ManageAccountView,
 * together with the name of the screen. Each row holds both of its states, button and "connected"
 * line, built up front.
 */
namespace Game.Session;

static class AccountDialog
{
    const float RowHeight = 136;

    /// <summary>Fills a dialog with the ways to sign in.</summary>
    public static ManageAccountView AddWays(this DialogPanel dialog, string screenName)
    {
        var rows = Build.Column(dialog.Object, 50).Object;
        return rows.Add<ManageAccountView>(view => (view.ScreenName, view.Ways) = (screenName,
        [
            Row(LogInType.Google, LocKeys.Account.ContinueWithGoogle, LocKeys.Shared.GoogleConnected),
            Row(LogInType.Apple, LocKeys.Account.ContinueWithApple, LocKeys.Shared.AppleConnected),
        ]));

        ConnectProviderView Row(LogInType provider, string connect, string connected)
        {
            var row = Build.Group(rows, $"{provider}").Object;
            row.Add<LayoutElement>(element => element.PreferredSize = new(852, RowHeight));
            var slot = Build.Box(row, Boxes.Slot(), "Connected").Fill().Object;
            ProviderButton.Sign(slot, provider, 76).At(40, 0, Alignment.MiddleLeft);
            // The sign ends at 40 + 76 = 116, so the text starts at 150; the 130 on the other side
            // likewise clears the "done" picture.
            Build.Text(slot, "", TextStyles.Black(46).In(Palette.Lilac), TextAlign.Left).Says(connected).Fill(150, 0, 130);
            Build.Picture(slot, "done").At(40, 0, 76, 76, Alignment.MiddleRight);
            // Button and slot fill the same row, and setting IsConnected shows one and hides the
            // other.
            return row.Add<ConnectProviderView>(way => (way.Provider, way.Connect, way.Connected) = (provider, ProviderButton.Create(row, provider, connect).Fill(), slot));
        }
    }
}
