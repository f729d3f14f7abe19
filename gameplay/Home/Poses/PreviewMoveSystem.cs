/*
 * On each tick, takes over the previewed target position of pieces marked dirty, then publishes it
 * under the piece's Uuid.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.Home;

/// <summary>Tells models where to stand while the pose is not saved yet.</summary>
[RegisterService]
public sealed class PreviewMoveSystem(IPureEntityQuery<PreviewMoveComponent, HouseItemDataComponent> query, IPublisher<EntityPreviewMoveMessage> publisher) : ZSystemBase, ITickable
{
    public void Tick()
    {
        foreach (var item in query)
            if (item.Read<PreviewMoveComponent>().Value.IsDirty)
                Apply(item);
    }

    /// <summary>
    /// Clearing the mark lets one change send one message, however many ticks follow it.
    /// </summary>
    void Apply(ZPureAspect<PreviewMoveComponent, HouseItemDataComponent> item)
    {
        using var preview = item.Write<PreviewMoveComponent>();
        (preview.Value.CurPosition, preview.Value.IsDirty) = (preview.Value.TargetPosition, false);
        // Comes after the assignment, so listeners get the new position.
        publisher.Publish(new(((ZEntity)item.Entity).Uuid, preview.Value.CurPosition));
    }
}
