/*
 * Checks signing in, the return of a session after a restart, and signing out, against the
 * practice back end of a PracticePhone. Start has to be called after each start of the app and
 * hands out the authentication for that run. Most calls go through PracticePhone.Run, which steps
 * the frame loop until they are finished. Failures are made by pointing the app at an address out
 * of reach or by Network.Replacement, which is static and therefore cleared in a finally block.
 */
using System.Net;
using System.Text.Json.Nodes;
using Xunit;

namespace Game.Tests.Platform;

public sealed class SignInTests
{
    const string OutOfReach = "http://127.0.0.1:9";

    [Fact]
    public void A_chosen_account_is_remembered_over_a_restart()
    {
        using var phone = new PracticePhone();
        var auth = Start(phone);
        // Called without Run, which would wait for the end of the task and never get to the tap on
        // the dialog.
        var choosing = auth.SignIn(new GoogleAuth());
        PracticePhone.Until(() => Scene.FindObject("PhoneDialog") is not null);
        // The object's name serves twice: Tap finds the choice by it, and its first line is the
        // name of the account.
        var account = Scene.FindObject("Card")!.Transform.Children[3].Object.Name;
        PracticePhone.Tap(account);
        PracticePhone.Until(() => choosing.IsCompleted);
        var user = choosing.Result!;

        Assert.Equal(account.Split('\n')[0], user.Profile.Name);
        Assert.NotEmpty(user.Profile.GivenName);
        // A JSON Web Token in its compact form has three parts with dots between them.
        Assert.Equal(3, PracticePhone.Run(() => user.TokenAsync(forceRefresh: true)).Split('.').Length);

        phone.StartApp();
        var restored = PracticePhone.Run(Start(phone).GetSignedInUserAsync);
        // Only the user comes back after a restart; the profile is empty until the next sign-in.
        Assert.Equal((user.UserId, SignInProfile.Empty), (restored!.UserId, restored.Profile));
    }

    [Fact]
    public void Giving_up_is_a_cancellation_and_leaves_nobody_signed_in()
    {
        using var phone = new PracticePhone();
        var auth = Start(phone);
        var choosing = auth.SignIn(new AndroidToAppleAuth());
        PracticePhone.Tap("Cancel");
        PracticePhone.Until(() => choosing.IsCompleted);

        Assert.True(choosing.IsCanceled);
        Assert.Null(PracticePhone.Run(auth.GetSignedInUserAsync));
    }

    [Fact]
    public void A_guest_is_kept_while_the_service_is_away_and_gone_after_a_sign_out()
    {
        using var phone = new PracticePhone();
        var auth = Start(phone);
        var guest = PracticePhone.Run(() => auth.SignIn(new AnonymousAuth()))!.UserId;

        var address = AppDeclinationManager.AppDeclination.ActiveUrl;
        AppDeclinationManager.UseBackEnd(OutOfReach);
        // Nobody can be confirmed while the service is away, but the session must not be thrown
        // away: the same guest is back below.
        Assert.Null(PracticePhone.Run(auth.GetSignedInUserAsync));
        AppDeclinationManager.UseBackEnd(address);
        Assert.Equal(guest, PracticePhone.Run(auth.GetSignedInUserAsync)!.UserId);

        AppDeclinationManager.UseBackEnd(OutOfReach);
        PracticePhone.Run(auth.SignOutAsync);
        phone.StartApp();
        // The service is within reach again before Start, so a session left on disk would be
        // found.
        AppDeclinationManager.UseBackEnd(address);
        Assert.Null(PracticePhone.Run(Start(phone).GetSignedInUserAsync));
    }

    [Fact]
    public void A_sign_out_that_arrives_late_concerns_nobody_but_the_one_who_left()
    {
        using var phone = new PracticePhone();
        // The guest signs in during one run and leaves in the next, so the sign-out has to name
        // him from what was restored.
        PracticePhone.Run(() => Start(phone).SignIn(new AnonymousAuth()));
        phone.StartApp();
        var auth = Start(phone);
        JsonNode? word = null;
        // Null lets the request go its normal way. The body of the sign-out is only copied, to be
        // sent again later as if it had been delayed.
        Network.Replacement = (request, _) =>
        {
            if (request.RequestUri!.AbsolutePath.EndsWith("identity/sign-out", StringComparison.Ordinal))
                word = JsonNode.Parse(request.Content!.ReadAsStream());
            return null!;
        };
        try
        {
            PracticePhone.Run(auth.SignOutAsync);
        }
        finally
        {
            Network.Replacement = null;
        }

        var next = PracticePhone.Run(() => auth.SignIn(new AnonymousAuth()))!.UserId;
        Say(word!);
        Assert.Equal(next, PracticePhone.Run(auth.GetSignedInUserAsync)?.UserId);
        // An earlier version of the app names nobody.
        Say(new JsonObject());
        // Without a name the sign-out concerns whoever is signed in now.
        Assert.Null(PracticePhone.Run(auth.GetSignedInUserAsync));

        static void Say(JsonNode word) => PracticePhone.Run(() => HostedConnection.CallAsync<object>(System.Net.Http.HttpMethod.Post, "identity/sign-out", word));
    }

    [Fact]
    public void A_remembered_token_that_went_bad_does_not_end_the_session()
    {
        using var phone = new PracticePhone();
        var auth = Start(phone);
        var guest = PracticePhone.Run(() => auth.SignIn(new AnonymousAuth()))!.UserId;
        // The counter falls only for token requests, because && skips it for others. With 1 the
        // first gets a 401 and the second goes through; with 2 both are refused and the session
        // ends.
        var refusals = 1;
        Network.Replacement = (request, _) => request.RequestUri!.AbsolutePath.EndsWith("identity/token", StringComparison.Ordinal) && refusals-- > 0
            ? Task.FromResult(new HttpResponseMessage(HttpStatusCode.Unauthorized))
            : null!;
        try
        {
            Assert.Equal(guest, PracticePhone.Run(auth.GetSignedInUserAsync)?.UserId);
            refusals = 2;
            Assert.Null(PracticePhone.Run(auth.GetSignedInUserAsync));
            Assert.Null(auth.GetCurrentUser());
        }
        finally
        {
            Network.Replacement = null;
        }
    }

    /// <summary>
    /// Only plain letters and digits count, and the last four of them are taken: AbC_dé12 becomes
    /// AbCd12 and then Cd12.
    /// </summary>
    [Theory]
    [InlineData(null, "")]
    [InlineData("ab-1", "ab1")]
    [InlineData("AbC_dé12", "Cd12")]
    [InlineData("0123456789Xy9z", "Xy9z")]
    public void The_end_of_an_id_tells_players_without_a_name_apart(string? id, string suffix) => Assert.Equal(suffix, SignInProfile.IdSuffixOf(id));

    /// <summary>
    /// Names are compared without outer blanks: Bob is dropped if Apple also says Bob, and kept if
    /// Apple says Eve. A name from Google itself goes before both.
    /// </summary>
    [Theory]
    [InlineData(" Ann ", "Bob", null, "Ann")]
    [InlineData(" ", "Bob", " Bob", "")]
    [InlineData(" ", " Bob ", "Eve", "Bob")]
    [InlineData(null, null, null, "")]
    public void A_name_of_another_provider_is_not_shown_as_this_ones(string? atGoogle, string? own, string? atApple, string shown) =>
        Assert.Equal(shown, SignInProfile.NameForProvider("google", own, [new("google", atGoogle), new("apple", atApple)]));

    /// <summary>
    /// Needed anew after StartApp, which resets the hosted services; an IHostedAuth from before
    /// belongs to the run that ended.
    /// </summary>
    static IHostedAuth Start(PracticePhone phone)
    {
        ActiveHostedAuthentication.BeforeSceneLoad();
        phone.StartServices();
        return ActiveHostedAuthentication.Instance;
    }
}
