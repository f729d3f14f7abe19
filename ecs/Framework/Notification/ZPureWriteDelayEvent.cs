using Orvex.ZGame.DI;

namespace Orvex.ZGame.Pure;

/// <summary>A change that waits for the delivery at the end of the frame.</summary>
[RegisterMessageBroker]
public struct ZPureWriteDelayEvent
{
    public ZPureEntity Entity { get; set; }

    /// <summary>The life of the entity in which the change was made.</summary>
    public int EntityVersion { get; set; }

    public object Accessor { get; set; }

    public object Publisher { get; set; }

    /// <summary>Delivers the change: takes the entity, the accessor and the publisher.</summary>
    public Action<ZPureEntity, object, object> Callback { get; set; }

    public int Order { get; set; }

    /// <summary>Ends the pending change of an accessor whose delivery failed.</summary>
    internal Action<object> GiveUp { get; set; }
}
