/*
 * Checks in which order a ZEventDispatcher calls its handlers and how it copes with changes to
 * their list, also in the midst of a call. Hear makes a handler that notes its name and value in
 * the shared list and then runs an optional action. Fire empties that list, fires InputJump and
 * returns the names in the order heard. Each test gets a new instance from xUnit, so bus and list
 * start empty.
 */
using Orvex.ZGame;
using static Orvex.ZGame.EEventLocalType;

namespace World.Tests;

public class EventTests
{
    readonly ZEventDispatcher bus = new();
    readonly List<string> heard = [];

    ZEventHandler<bool> Hear(string name, Action? act = null) => new(value =>
    {
        // Noted before the action runs, so a handler that throws or clears the bus still shows up
        // in the list.
        heard.Add($"{name} {value}");
        act?.Invoke();
    });

    string Fire()
    {
        heard.Clear();
        bus.Fire(InputJump, true);
        // Turns "a True, b True" into "a, b". A value of False would stay visible.
        return string.Join(", ", heard).Replace(" True", "");
    }

    [Fact]
    public void Handlers_hear_in_order_until_they_leave()
    {
        ZEventHandler<bool> a = Hear("a"), b = Hear("b"), c = Hear("c");
        // The second registration of b changes nothing: it is heard once, at its first place.
        foreach (var handler in new[] { a, b, c, b })
            bus.RegHandler(InputJump, handler);
        Assert.Equal("a, b, c", Fire());
        bus.UnregHandler(InputJump, a);
        Assert.Equal("b, c", Fire());
        // Whoever leaves and returns between two calls goes to the end, hence "b, a".
        bus.RegHandler(InputJump, a);
        bus.UnregHandler(InputJump, c);
        Assert.Equal("b, a", Fire());
        bus.Clear();
        Assert.Equal("", Fire());
        Assert.Null(b.Source);
    }

    [Fact]
    public void Parts_of_the_owner_hear_first_and_stay()
    {
        bus.RegHandler(InputJump, Hear("guest"));
        // Registered after the guest but heard before it, and not touched by Clear on the bus.
        bus.Parts.RegHandler(InputJump, Hear("part"));
        Assert.Equal("part, guest", Fire());
        bus.Clear();
        Assert.Equal("part", Fire());
    }

    [Fact]
    public void One_handler_hears_in_several_places()
    {
        var other = new ZEventDispatcher();
        var a = Hear("a");
        bus.RegHandler(InputJump, a);
        bus.RegHandler(InputDash, a);
        other.RegHandler(InputJump, a);
        // Ends just one of three registrations. The other event and the other dispatcher still
        // reach the handler.
        bus.UnregHandler(InputJump, a);
        Assert.Equal("", Fire());
        bus.Fire(InputDash, false);
        other.Fire(InputJump, false);
        Assert.Equal(["a False", "a False"], heard);
        bus.Clear();
        other.Clear();
        Assert.Null(a.Source);
        // References are counted: the removal and the two clearings gave back all three, so one
        // more DeRef has nothing to release and throws.
        Assert.Throws<InvalidOperationException>(a.DeRef);
    }

    /// <summary>
    /// The first list is what is heard in the call during which a acts, the second what the next
    /// call brings. A removed b is skipped at once and a new d is heard at once, while a, rejoining
    /// during the call, is not told twice and keeps its place.
    /// </summary>
    [Theory]
    [InlineData("leaves", "a, b, c", "b, c")]
    [InlineData("removes the next", "a, c", "a, c")]
    [InlineData("clears all", "a", "")]
    [InlineData("joins anew", "a, b, c", "a, b, c")]
    [InlineData("brings another", "a, b, c, d", "a, b, c, d")]
    [InlineData("fails", "a", "a")]
    public void A_handler_may_change_who_hears_while_it_is_told(string act, string first, string second)
    {
        // Declared before it is made, because its own action refers to it.
        ZEventHandler<bool> a = null!, b = Hear("b"), d = Hear("d");
        a = Hear("a", () =>
        {
            switch (act)
            {
                case "leaves": bus.UnregHandler(InputJump, a); break;
                case "removes the next": bus.UnregHandler(InputJump, b); break;
                case "clears all": bus.Clear(); break;
                case "brings another": bus.RegHandler(InputJump, d); break;
                case "fails": throw new TimeoutException();
                case "joins anew":
                    bus.UnregHandler(InputJump, a);
                    bus.RegHandler(InputJump, a);
                    break;
            }
        });
        bus.RegHandler(InputJump, a);
        bus.RegHandler(InputJump, b);
        bus.RegHandler(InputJump, Hear("c"));
        foreach (var expected in new[] { first, second })
        {
            // The exception passes through Fire, so no string comes back and the list is read
            // directly. The second round shows that a failure does not spoil the next call.
            if (act == "fails")
                Assert.Throws<TimeoutException>(Fire);
            else
                Fire();
            Assert.Equal(expected, string.Join(", ", heard).Replace(" True", ""));
        }
    }

    [Fact]
    public void Arguments_have_to_suit_the_event()
    {
        // As long as nobody is registered for the event, an unsuitable argument is let through
        // without an exception.
        bus.Fire(InputMove, "nobody listens");
        bus.RegHandler(InputJump, Hear("a"));
        const string Invalid = "invalid event arg on RegHandler";
        Assert.Equal(Invalid, Assert.Throws<ArgumentException>(() => bus.Fire(InputJump, 1)).Message);
        Assert.Equal(Invalid, Assert.Throws<ArgumentException>(() => bus.RegHandler(InputMove, Hear("b"))).Message);
        Assert.Equal(Invalid, Assert.Throws<ArgumentException>(() => bus.UnregHandler(InputJump, new ZEventHandler(null))).Message);
        // Here the event itself is refused, whatever the handler takes, with a message that names
        // it.
        Assert.Equal("invalid EEventLocalType on CheckEventArg, value=QuestIconChange",
            Assert.Throws<ArgumentException>(() => bus.RegHandler(QuestIconChange, Hear("b"))).Message);
        Assert.Empty(heard);
    }
}
