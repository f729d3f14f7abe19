using System.Runtime.InteropServices;
using Orvex.ZGame.DI;
using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Delivers the delayed changes of a frame at its end: negative orders, then order 0 as the changes came, then positive orders.
/// While the scene changes, they wait.
/// </summary>
[RegisterService(Order = 998)]
public sealed class ZPureWriteDelayNotifySystem : ZSystemBase, IPostTickable
{
    static readonly Comparison<ZPureWriteDelayEvent> byOrder = (a, b) => a.Order.CompareTo(b.Order);

    readonly IStageStatus? stage;

    // What listeners change during the delivery goes to the receiving buffers, and each phase takes its buffer when it begins.
    Queue<ZPureWriteDelayEvent> queue_ = [];
    Queue<ZPureWriteDelayEvent> backQueue_ = [];
    readonly List<ZPureWriteDelayEvent> lessOrderedEvents_ = [];
    readonly List<ZPureWriteDelayEvent> backLessOrderedEvents_ = [];
    readonly List<ZPureWriteDelayEvent> orderedEvents_ = [];
    readonly List<ZPureWriteDelayEvent> backOrderedEvents_ = [];

    /// <param name="stages">the game's stage status, if there is a game</param>
    public ZPureWriteDelayNotifySystem(ISubscriber<ZPureWriteDelayEvent> subscriber, IEnumerable<IStageStatus> stages)
    {
        stage = stages.FirstOrDefault();
        subscriber.Subscribe(File).DisposeWith(this);
    }

    void File(ZPureWriteDelayEvent change)
    {
        if (change.Order == 0)
            backQueue_.Enqueue(change);
        else
            (change.Order < 0 ? lessOrderedEvents_ : orderedEvents_).Add(change);
    }

    public void PostTick()
    {
        if (stage is { IsSwitching: true })
            return;
        DeliverOrdered(lessOrderedEvents_, backLessOrderedEvents_);
        (queue_, backQueue_) = (backQueue_, queue_);
        while (queue_.TryDequeue(out var change))
            Deliver(in change);
        DeliverOrdered(orderedEvents_, backOrderedEvents_);
    }

    static void DeliverOrdered(List<ZPureWriteDelayEvent> received, List<ZPureWriteDelayEvent> working)
    {
        if (received.Count == 0 && working.Count == 0)
            return;
        working.AddRange(received);
        received.Clear();
        working.Sort(byOrder);
        var begun = 0;
        try
        {
            while (begun < working.Count)
                Deliver(in CollectionsMarshal.AsSpan(working)[begun++]);
        }
        finally
        {
            // After a failed delivery the rest is left for the next frame.
            working.RemoveRange(0, begun);
        }
    }

    static void Deliver(in ZPureWriteDelayEvent change)
    {
        if (!change.Entity.PureComponents.Value.IsValid(change.EntityVersion))
            return;
        try
        {
            change.Callback(change.Entity, change.Accessor, change.Publisher);
        }
        catch
        {
            change.GiveUp(change.Accessor);
            throw;
        }
    }
}
