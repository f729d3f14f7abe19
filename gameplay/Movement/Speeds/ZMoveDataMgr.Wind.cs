/*
 * Passes calls about wind on to the AttachVelocityComp of the entity with the given uuid, and can
 * lift the player into the flow state. The attach and stop calls share FindAttachVelocityComp,
 * which logs a miss and returns null, so such a call then does nothing more.
 */
using DAraz;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// How scripts let the wind take hold of the player.
partial class ZMoveDataMgr
{
    public static void WindZoneAttachVelocity(long entityUuid, long sourceEntUuid, float attachSpeed, int windZoneHeight) =>
        FindAttachVelocityComp(entityUuid)?.WindZoneAttach(entityUuid, sourceEntUuid, attachSpeed, windZoneHeight);

    public static void WindRingAttachVelocity(long entityUuid, long sourceEntUuid, float attachSpeed, float decelerate) =>
        FindAttachVelocityComp(entityUuid)?.WindRingAttach(entityUuid, sourceEntUuid, attachSpeed, decelerate);

    public static void WindTornadoAttachVelocity(long entityUuid, long sourceEntUuid, float k1, float k2, float k3) =>
        FindAttachVelocityComp(entityUuid)?.WindTornadoAttach(entityUuid, sourceEntUuid, k1, k2, k3);

    public static void StopAttachVelocity(long entityUuid, int sourceType) => FindAttachVelocityComp(entityUuid)?.StopAttachVelocity(sourceType);

    /// <summary>Lifts the player off the ground, to drift from there.</summary>
    public static void StartAutoFlow()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
        {
            ZDebug.LogError("Frame:{0} 找不到PlayerEntity", Time.FrameCount);
            return;
        }
        // The lift is asked for and the flag set first, so both are in place when the flow state
        // is forced.
        player.MoveModuleComp!.MoveComp.SimpleMove(player.GetLocalAttrVirtualPos() + Vector3.Up * Global.AutoFlowMoveUpDistance, false, false, 0);
        player.SetIsAutoFlow(true);
        player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateFlow);
    }

    static AttachVelocityComp? FindAttachVelocityComp(long entityUuid)
    {
        // An unknown uuid and an entity that is no player end the same way, with one message and
        // null.
        if (ZEntityMgr.Instance.GetEntity(entityUuid) is not { IsPlayer: true } player)
        {
            ZDebug.LogError("Frame:{0} 附加速度的Entity不是Player。", Time.FrameCount);
            return null;
        }
        // A player without the component gets a message of its own, with the uuid.
        var comp = player.GetComponent<AttachVelocityComp>();
        if (comp == null)
            ZDebug.LogError("Frame:{0} Entity:{1} don't have AttachVelocityComp", Time.FrameCount, entityUuid);
        return comp;
    }
}
