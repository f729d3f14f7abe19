using Orvex.ZGame.DI;

namespace Orvex.ZGame.Pure;

public class ZPureEntityQueryBase : DisposableBase, IPureEntityQuery
{
    /// <summary>Subscriptions of the query itself, ended before what it publishes on.</summary>
    protected Stack<IDisposable> ExtraDisposables { get; } = [];

    /// <summary>Settled by the constructor of the query.</summary>
    protected List<IPureEntityCollection> EntityCollections { get; } = [];

    public IDisposable Subscribe<T>(Action<T> callback)
    {
        var subscriptions = new DisposableBase();
        foreach (var collection in EntityCollections)
            subscriptions.AutoDispose(collection.Subscribe(callback));
        return subscriptions;
    }

    protected override void OnDispose()
    {
        foreach (var subscription in ExtraDisposables)
            subscription.Dispose();
    }
}
