/*
 * Copies the jump of AttrJumpComponent into the local jump attributes. SyncAttr does the work,
 * first when the local component is added and then on each change, where entities under player
 * control are left out.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Lets entities jump as the server says. What the player steers jumps by itself, but begins from there.</summary>
[RegisterService]
public sealed class LocalAttrJumpSystem : ZSystemBase
{
    public LocalAttrJumpSystem(IPureEntityQuery<LocalAttrJumpComponent> query, ISubscriber<PureComponentChangedEvent<AttrJumpComponent>> subscriber)
    {
        query.OnAdd.Subscribe(added =>
        {
            if (added.Entity is ZEntity entity)
                SyncAttr(entity);
        }).DisposeWith(this);
        subscriber.Subscribe(change =>
        {
            if (change.Aspect.Entity is ZEntity { IsPlayerCtrl: false } entity)
                SyncAttr(entity);
        }).DisposeWith(this);
    }

    public static void SyncAttr(ZEntity entity)
    {
        var jump = entity.PureComponents.Get<AttrJumpComponent>();
        // The ref into the component is used only while the writer is open; the bounce id goes
        // through its own setter after the writer is disposed.
        using (var writer = AttrComponentUtil.GetWriter<LocalAttrJumpComponent>(entity))
        {
            ref var local = ref writer.Value;
            local.JumpVerVelocity = jump.JumpVerVelocity;
            // JumpDir turns the forward vector about the Y axis and the speed gives it its length:
            // 0 and 5 make forward times 5.
            local.JumpHorVector = Quaternion.Euler(0, jump.JumpDir, 0) * Vector3.Forward * jump.JumpHorVelocity;
            (local.JumpStep, local.JumpType) = (jump.JumpStep, jump.JumpType);
        }
        entity.SetLocalAttrBounceJumpId(jump.BounceJumpId);
    }
}
