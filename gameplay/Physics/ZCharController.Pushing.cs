using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;
using Zproto;

namespace Orvex.ZAnim;

public partial class ZCharController
{
    // Shared by all controllers, which take turns.
    static readonly Collider?[] collides_ = new Collider?[16];

    /// <summary>Adds to the way of a frame what leads out of bosses and monsters. True when it touches any.</summary>
    public bool TryCorrectPos(ref Vector3 offset, float deltaTime)
    {
        var position = Position;
        var count = PhysxContext.DefaultScene.OverlapCapsule(
            position + Vector3.Up * (Height - Radius), position + Vector3.Up * Radius, Radius,
            ZLayerUtils.LAYER_MASK_BOSS | ZLayerUtils.LAYER_MASK_MONSTER, PhysxExt.DefaultQueryTrigger, collides_);
        foreach (var collider in collides_.AsSpan(0, count))
            if (collider != null && Owner(collider) is { } entity && entity.EntType != EEntityType.EntPet)
                offset += PushFrom(entity, collider, position) * deltaTime;
        return count > 0;
    }

    /// <summary>Whose body or body part it is.</summary>
    internal static ZEntity? Owner(Collider collider) =>
        ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid) ? ZEntityMgr.Instance.GetEntity(uuid) : null;

    /// <summary>The deeper it is in the other, the faster it leaves.</summary>
    Vector3 PushFrom(ZEntity entity, Collider collider, Vector3 position)
    {
        var (center, radius) = entity.IsBodyPart
            ? (collider.Bounds.Center, collider.Bounds.Extents.Z)
            : (entity.GetAttrGoPosition(), entity.Model?.GetAttrGoRadius() ?? 0);
        var away = new Vector3(position.X - center.X, 0, position.Z - center.Z);
        if (away == Vector3.Zero)
            away = new(0, 0, 0.01f);
        var distance = away.Length;
        var speeds = ZGlobalMgr<Global>.Instance.PushSpeed;
        return away.Normalized * (speeds[0] + (1 - distance / MathF.Max(radius + Radius, distance)) * (speeds[1] - speeds[0]));
    }
}
