/*
 * Checks to whom and in which order the static Mediator delivers events, also when handlers change
 * the subscriptions or throw. Handlers write to the list heard, and its order is what the tests
 * compare. Subscriptions outlive a test, so Dispose resets the Mediator.
 */
using Xunit;

namespace Game.Tests.Framework;

public sealed class MediatorTests : IDisposable
{
    readonly List<string> heard = [];

    public void Dispose() => Mediator.Reset();

    readonly record struct Ping(int Depth) : ISystemEvent;

    readonly record struct Pong(int Depth) : ISystemEvent;

    sealed class Owner(string name, List<string> heard)
    {
        public void Hear(Ping ping) => heard.Add(name + ping.Depth);
    }

    [Fact]
    public void Each_owner_hears_a_message_once_in_the_order_of_subscription()
    {
        Owner first = new("a", heard), second = new("b", heard);
        Mediator.Subscribe<Ping>(first.Hear);
        Mediator.Subscribe<Ping>(second.Hear);
        // This makes a new delegate, but one equal to the first by target and method, so it adds
        // nothing: a1 is heard once. After leaving, the owner joins again at the end, hence b3
        // before a3.
        Mediator.Subscribe<Ping>(first.Hear);
        Mediator.Raise(new Ping(1));
        Mediator.Raise(new Pong(1));

        Mediator.UnSubscribe<Ping>(first.Hear);
        Mediator.Raise(new Ping(2));
        Mediator.Subscribe<Ping>(first.Hear);
        Mediator.Raise(new Ping(3));

        Assert.Equal(["a1", "b1", "b2", "b3", "a3"], heard);
    }

    [Fact]
    public void Changes_made_during_a_delivery_count_from_the_next_one()
    {
        Owner later = new("later", heard), added = new("added", heard);
        void Change(Ping ping)
        {
            // Has to come before the Raise below, or Change would call itself without end.
            Mediator.UnSubscribe<Ping>(Change);
            Mediator.UnSubscribe<Ping>(later.Hear);
            Mediator.Subscribe<Ping>(added.Hear);
            Mediator.Raise(new Ping(ping.Depth + 1));
        }
        Mediator.Subscribe<Ping>(Change);
        Mediator.Subscribe<Ping>(later.Hear);

        // Change raises Ping 2 from within, and that delivery knows only the new list: added2. The
        // outer one keeps the list it began with, so later still hears Ping 1 and added does not.
        Mediator.Raise(new Ping(1));

        Assert.Equal(["added2", "later1"], heard);
    }

    [Fact]
    public void A_failing_handler_ends_the_delivery_and_the_next_one_reaches_all()
    {
        var fails = true;
        Mediator.Subscribe<Ping>(_ => { if (fails) throw new InvalidOperationException(); });
        Mediator.Subscribe<Ping>(new Owner("a", heard).Hear);

        Assert.Throws<InvalidOperationException>(() => Mediator.Raise(new Ping(1)));
        fails = false;
        Mediator.Raise(new Ping(2));

        Assert.Equal(["a2"], heard);
    }
}
