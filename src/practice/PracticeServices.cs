/*
 * Registers the objects that the endpoints share, for PracticeServer to call before it builds the
 * application. Each is a singleton of one container: its state lasts as long as that server and is
 * seen by concurrent requests, while two servers in one test process keep separate instances.
 * Registering creates none of them except the clock, which is passed in; the others are built when
 * first asked for, so a missing dependency may show only then.
 */
using Practice.Content;
using Practice.Control;
using Practice.Games;
using Practice.Hosted;
using Practice.Identity;
using Practice.Items;
using Practice.Levels;
using Practice.Location;
using Practice.Machines;
using Practice.Matches;
using Practice.Offers;
using Practice.Pictures;
using Practice.Players;
using Practice.Shop;
using Practice.SignIn;
using Practice.Sockets;
using Practice.Start;
using Practice.Storage;
using Practice.Streaming;
using Practice.Tutorials;
using Practice.Withdrawals;

namespace Practice;

static class PracticeServices
{
    /// <summary>Everything that works behind the endpoints, one line for each area.</summary>
    public static void AddPractice(this IServiceCollection services, string folder, TimeProvider clock)
    {
        // The factories delay opening either file path until the service is first needed, and the
        // container disposes what they create. The clock comes ready-made, so its owner keeps that
        // duty.
        services.AddSingleton(clock).AddSingleton(_ => new Database(Path.Combine(folder, "practice.db"))).AddSingleton(_ => new Keys(Path.Combine(folder, "keys.json")));
        services.AddSingleton<Site>().AddSingleton<Texts>().AddSingleton<PictureFiles>().AddSingleton<ContentCatalogue>();
        services.AddSingleton<SwitchBoard>().AddSingleton<Overview>().AddSingleton<Happenings>();
        services.AddSingleton<Apps>().AddSingleton<HostedUsers>().AddSingleton<Config>().AddSingleton<Reports>().AddSingleton<PushTokens>();
        services.AddSingleton<Tokens>().AddSingleton<Sessions>();
        services.AddSingleton<PlayerBook>().AddSingleton<PlayerEditor>().AddSingleton<NewPlayers>().AddSingleton<SamplePast>();
        services.AddSingleton<Wallet>().AddSingleton<Transactions>().AddSingleton<SupportDesk>();
        services.AddSingleton<ItemCatalogue>().AddSingleton<Wardrobe>().AddSingleton<TrophyRoad>().AddSingleton<TutorialBook>();
        services.AddSingleton<GameCatalogue>().AddSingleton<History>();
        services.AddSingleton<Lines>().AddHostedService<MaintenanceNews>();
        // MediaServer is both injected and run by the host, and the factory gives both the same
        // object. AddHostedService with the type alone would build a second one, whose state the
        // injected one would not share.
        services.AddSingleton<MachineHall>().AddSingleton<Interruptions>().AddSingleton<RtspCameras>().AddSingleton<MediaServer>().AddHostedService(all => all.GetRequiredService<MediaServer>()).AddHostedService<StunServer>();
        services.AddSingleton<MatchLoop>().AddSingleton<Arcade>().AddSingleton<Stakes>().AddSingleton<Boosters>()
            .AddSingleton<Opponents>().AddSingleton<Luck>().AddSingleton<Streams>();
        services.AddSingleton<ShopCatalogue>().AddSingleton<Orders>().AddSingleton<PhoneStore>().AddSingleton<OfferBook>().AddSingleton<WithdrawalDesk>();
        // PracticeServer already asks for IdentityDesk while starting, so it and whatever its
        // constructor needs must work before the port is open.
        services.AddSingleton<LocationDesk>().AddSingleton<Checkpoints>().AddSingleton<PhoneCodes>().AddSingleton<IdentityDesk>();
    }
}
