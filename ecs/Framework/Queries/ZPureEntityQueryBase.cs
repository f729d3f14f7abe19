using Orvex.ZGame.DI;

namespace Orvex.ZGame.Pure;

public abstract class ZPureEntityQueryBase(IEnumerable<IPureEntityCollection> allCollections) : DisposableBase, IPureEntityQuery
{
    List<IPureEntityCollection>? entityCollections;

    /// <summary>Subscriptions of the query itself, ended before what it publishes on.</summary>
    protected Stack<IDisposable> ExtraDisposables { get; } = [];

    /// <summary>Looked for when somebody first asks: while the game starts, hundreds of queries are made and few are used.</summary>
    protected List<IPureEntityCollection> EntityCollections => entityCollections ??= [.. allCollections.Where(collection => IsOf(collection.Archetype))];

    private protected abstract bool IsOf(IPureArchetype archetype);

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
