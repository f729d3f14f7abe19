/*
 * Overwrites both components of each entity that joins the query, logs the values of each that
 * leaves, and logs the matching entities in a timed loop. Initialize starts all three. Disposal
 * ends the two subscriptions through DisposeWith and the loop through the cancellation source.
 */
using DAraz;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex.ZGame.DI.Samples;

/// <summary>Follows all entities that have two components, and looks at them once a second.</summary>
public sealed class SamplePureService(IPureEntityQuery<SamplePureComponent, SampleNameComponent> query) : DisposableBase, ISamplePureService, IInitializable
{
    /// <summary>
    /// In milliseconds.
    /// </summary>
    const int Interval = 1000;

    readonly CancellationTokenSource cancellation = new();

    public void Initialize()
    {
        query.OnAdd.Subscribe(OnAdd).DisposeWith(this);
        query.OnRemove.Subscribe(OnRemove).DisposeWith(this);
        Look().Forget();
    }

    /// <summary>
    /// Look tests for this only after a delay, so the loop may go on for up to one interval.
    /// </summary>
    protected override void OnDispose() => cancellation.Cancel();

    static void OnAdd(ZPureAspect<SamplePureComponent, SampleNameComponent> added)
    {
        // Both writers stay open until the method ends, so the log below reads back the values
        // just set.
        using var number = added.Write<SamplePureComponent>();
        using var name = added.Write<SampleNameComponent>();
        (number.Value.Value, name.Value.Value) = (99, "Hello");
        ZDebug.LogWarning("OnAdd: {0}, {1}, {2}", UuidOf(added.Entity), number.Value.Value, name.Value.Value);
    }

    static void OnRemove(ZPureAspect<SamplePureComponent, SampleNameComponent> removed) =>
        ZDebug.LogWarning("OnRemove: {0}, {1}", removed.Read<SamplePureComponent>().Value, removed.Read<SampleNameComponent>().Value);

    async VeltTask Look()
    {
        while (true)
        {
            await VeltTask.Delay(Interval, false);
            // Tested between the wait and the query, so that a cancelled service doesn't walk the
            // query again.
            if (cancellation.IsCancellationRequested)
                break;
            foreach (var entity in query)
                ZDebug.LogWarning("Entity update: {0}, {1}", entity.Entity.GetType().FullName, UuidOf(entity.Entity));
        }
        ZDebug.LogWarning("Loop canceled");
    }

    /// <summary>
    /// An entity that is not a ZEntity is logged as 0.
    /// </summary>
    static long UuidOf(ZPureEntity entity) => (entity as ZEntity)?.Uuid ?? 0;
}
