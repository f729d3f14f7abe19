using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>The door of a room. On which side the player leaves it tells whether he has gone in.</summary>
public sealed class StaticZoneLogicTrigger : AuthoredTrigger, ITriggerExitListener
{
    public int RoomID;

    public void OnZTriggerExit(Collider other)
    {
        if (PhysxExt.GetLayer(other) != ZLayerUtils.LAYER_CONTROLLER
            || ZColliderMgr.Instance.TryGetUuidByCollider(other, out var uuid) && ZEntityMgr.Instance.GetEntity(uuid) is { IsVehicle: true }
            || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var way = player.GetLocalAttrVirtualPos() - Transform.Position;
        var side = way.X * Transform.Forward.X + way.Z * Transform.Forward.Z;
        // Exactly beside it is neither.
        if (!Mathf.Approximately(side, 0))
            ZWorld.Instance.FireWorldEvent(EEventLocalType.StaticZoneTrigger, side < 0, RoomID);
    }
}
