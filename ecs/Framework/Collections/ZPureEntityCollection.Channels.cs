using System.Runtime.CompilerServices;
using Tiderun;

namespace Orvex.ZGame.Pure;

partial class ZPureEntityCollection
{
    // One channel for each type of event, at the place that the type has in every collection.
    (object? Publisher, object? Subscriber)[] _pubSubList = [];

    public void Publish<TEvent>(in TEvent evt)
    {
        // An event that nobody has subscribed to needs no channel.
        var channels = _pubSubList;
        var index = TypeToIndex<TEvent>.Index;
        if (index < channels.Length && channels[index].Publisher is { } publisher)
            Unsafe.As<IPublisher<TEvent>>(publisher).Publish(evt);
    }

    public IDisposable Subscribe<TEvent>(Action<TEvent> callback)
    {
        var index = TypeToIndex<TEvent>.Index;
        if (index >= _pubSubList.Length)
            Array.Resize(ref _pubSubList, index + 1);
        ref var channel = ref _pubSubList[index];
        if (channel.Subscriber == null)
            channel = _eventFactory.CreateEvent<TEvent>();
        return ((ISubscriber<TEvent>)channel.Subscriber!).Subscribe(callback);
    }

    static class TypeToIndex
    {
        public static int Counter = -1;
    }

    static class TypeToIndex<TEvent>
    {
        public static readonly int Index = Interlocked.Increment(ref TypeToIndex.Counter);
    }
}
