/*
 * Checks in which order a channel calls its handlers, and what happens when they join, leave,
 * throw or dispose the publisher while a message is under way. The test framework makes a new
 * instance for each test, so each has its own channel and empty lists. Hear subscribes a named
 * handler that notes name and message in heard, and the tests compare that list.
 */
using Tiderun;

namespace Engine.Tests.Container;

public class ChannelTests
{
    readonly List<string> heard = [];
    readonly List<Exception> errors = [];
    readonly IDisposablePublisher<int> publisher;
    readonly ISubscriber<int> subscriber;

    public ChannelTests() => (publisher, subscriber) = new EventFactory(new() { OnError = errors.Add }).CreateEvent<int>();

    /// <summary>
    /// The note is made before the extra action runs, so a handler that throws or publishes again
    /// is already in the list.
    /// </summary>
    IDisposable Hear(string name, Action<int>? then = null) => subscriber.Subscribe(message =>
    {
        heard.Add($"{name}{message}");
        then?.Invoke(message);
    });

    [Fact]
    public void Handlers_are_called_in_the_order_in_which_they_came()
    {
        Hear("a");
        var b = Hear("b");
        Hear("c");
        b.Dispose();
        // The second disposal must do nothing, and handlers that come later line up behind c, not
        // in the place b left.
        b.Dispose();
        foreach (var name in "defgh")
            Hear(name.ToString());
        publisher.Publish(1);
        Assert.Equal("a1 c1 d1 e1 f1 g1 h1", string.Join(' ', heard));
    }

    [Fact]
    public void Handlers_that_join_or_leave_during_a_message_do_not_get_it()
    {
        IDisposable? last = null;
        Hear("a", message =>
        {
            // Without this the nested message 2 would publish again without end.
            if (message != 1)
                return;
            last!.Dispose();
            for (var i = 0; i < 9; i++)   // more than the first array of slots holds
                Hear("new");
            publisher.Publish(2);
        });
        Hear("b");
        last = Hear("c");
        publisher.Publish(1);
        // Message 2 runs to its end inside a's handling of message 1, and it reaches the nine new
        // handlers but no longer c. Only then does message 1 go on to b, passing over c and the
        // new ones.
        Assert.Equal(["a1", "a2", "b2", .. Enumerable.Repeat("new2", 9), "b1"], heard);
    }

    [Fact]
    public void A_handler_that_throws_is_reported_and_the_next_one_runs()
    {
        Hear("a", _ => throw new InvalidOperationException("broken"));
        Hear("b");
        publisher.Publish(1);
        Assert.Equal(["a1", "b1"], heard);
        // The exception goes to OnError and does not come out of Publish.
        Assert.Equal("broken", Assert.Single(errors).Message);
    }

    [Fact]
    public void A_disposed_publisher_ends_the_channel()
    {
        Hear("a", _ => publisher.Dispose());
        var b = Hear("b");
        publisher.Publish(1);
        // Leaving, joining and publishing after the end must all pass quietly; b does not even get
        // the message during which the channel ended.
        b.Dispose();
        Hear("c").Dispose();
        publisher.Publish(2);
        Assert.Equal(["a1"], heard);
    }

    sealed class Scale(int factor) : MessageFilter<int>
    {
        public override void Handle(int message, Action<int> next)
        {
            if (message > 0)
                next(message * factor + 1);
        }
    }

    [Fact]
    public void Filters_change_or_keep_messages_outermost_first()
    {
        // The first filter is the outer one: 1 becomes 1*2+1 = 3, then 3*10+1 = 31. The other way
        // round it would be 23. For -1 the filter does not call next, so the handler hears
        // nothing.
        subscriber.Subscribe(message => heard.Add(message.ToString()), new Scale(2), new Scale(10));
        publisher.Publish(1);
        publisher.Publish(-1);
        Assert.Equal(["31"], heard);
    }
}
