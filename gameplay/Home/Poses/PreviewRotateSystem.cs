/*
 * On each tick, takes over the previewed target rotation of pieces marked dirty, then publishes it
 * under the piece's Uuid.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.Home;

/// <inheritdoc cref="PreviewMoveSystem"/>
[RegisterService]
public sealed class PreviewRotateSystem(IPureEntityQuery<PreviewRotateComponent, HouseItemDataComponent> query, IPublisher<EntityPreviewRotateMessage> publisher) : ZSystemBase, ITickable
{
    public void Tick()
    {
        foreach (var item in query)
            if (item.Read<PreviewRotateComponent>().Value.IsDirty)
                Apply(item);
    }

    /// <summary>
    /// Clearing the mark lets one change send one message, however many ticks follow it.
    /// </summary>
    void Apply(ZPureAspect<PreviewRotateComponent, HouseItemDataComponent> item)
    {
        using var preview = item.Write<PreviewRotateComponent>();
        (preview.Value.CurRotation, preview.Value.IsDirty) = (preview.Value.TargetRotation, false);
        // Comes after the assignment, so listeners get the new rotation.
        publisher.Publish(new(((ZEntity)item.Entity).Uuid, preview.Value.CurRotation));
    }
}
