/*
 * Limits movement in two independent ways. CheckEnterSpacingDistance shortens or turns back a step
 * towards the chosen monster, changing moveOffset in place. CheckBeBlockByField casts a ray, finds
 * the field behind each collider and lets CheckFieldBlockEntity decide whether it stops the
 * entity. The casts share one static buffer, so two of them must not overlap.
 */
using Orvex.Utility;
using ZPhysx;
using Zproto;

namespace Orvex.ZGame;

// What stops steps and bullets: the enemy that the player has chosen, and fields.
partial class ZHitMgr
{
    const int FieldHits = 32;
    const float Touching = 0.001f;

    static readonly RaycastHit[] fieldHits_ = new RaycastHit[FieldHits];

    /// <summary>Keeps the player at arm's length from his target. Who stands too close steps back when he moves forward.</summary>
    /// <returns>whether the step gets that near, or he was too near before</returns>
    public bool CheckEnterSpacingDistance(ZEntity host, ref Vector3 moveOffset)
    {
        // Without a monster as target, a target position or a model, the step is left as it is.
        if (ZBattleUtils.GetTarget(host) is not { EntType: EEntityType.EntMonster } target || !ZBattleUtils.TryGetTargetPos(host, out var targetPos) || host.Model is not { } body)
            return false;
        var (position, scale) = (host.GetAttrGoPosition(), body.GetAttrGoScaleFinal());
        var distance = scale * body.GetAttrGoRadius();
        // For a body part the distance is just the host's own scaled radius; height, closeness and
        // weapon spacing count for whole monsters.
        if (!target.IsBodyPart)
        {
            var targetHeight = target.Model is { } other ? other.GetAttrGoScaleFinal() * other.GetAttrLogicHeight() : 0;
            // No spacing applies when the host is wholly below the target's foot or above its
            // head, so one can pass over or under it.
            if (position.Y + scale * body.GetAttrLogicHeight() < targetPos.Y || position.Y > targetPos.Y + targetHeight)
                return false;
            distance += ZBattleUtils.GetCloseRadius(host, target);
            if (ProfessionConfigMgr.Instance.TryGetWeaponParamsById(host.GetAttr<int>(EAttrType.AttrProfessionId), host.GetTalentID(), out var tuning))
                distance += tuning.SpacingDistance;
        }
        var way = new Vector3(targetPos.X - position.X, 0, targetPos.Z - position.Z);
        // Measured on the ground plane: positive is the room left, negative is how far the host is
        // already too close.
        var gap = way.Length - distance;
        var towards = Vector3.Dot(moveOffset.Normalized, way.Normalized);
        // Standing on the limit and walking straight at the target stops the whole step, its
        // height included.
        if (MathF.Abs(gap) < Touching && MathF.Abs(towards - 1) < Touching)
        {
            moveOffset = Vector3.Zero;
            return true;
        }
        var step = new Vector3(moveOffset.X, 0, moveOffset.Z).Length;
        if (gap != 0 && towards > 0 && step > 0)
        {
            // The share runs from -1 to 1. With a gap of 0.5, a step of 2 is scaled by 0.25 and
            // covers 0.5; with a gap of -0.3, a step of 1 becomes 0.3 backwards; with a gap of 5,
            // a step of 2 stays whole. The test for step > 0 above prevents a division by zero.
            var share = Math.Clamp(gap / step, -1, 1);
            (moveOffset.X, moveOffset.Z) = (moveOffset.X * share, moveOffset.Z * share);
        }
        // step is still the length that was asked for, so a shortened step also reports true.
        return step > gap || gap <= 0 && towards <= 0;
    }

    /// <summary>Whether a field lets an entity, or what it has shot, neither in nor out.</summary>
    public bool CheckFieldBlockEntity(ZFieldEnt? fieldEnt, ZEntity? entity, out bool isInside)
    {
        isInside = false;
        if (fieldEnt?.FieldConfig is not { } row || entity == null)
            return false;
        var modes = ZCampMgr.Instance.IsFriendly(fieldEnt, entity) ? row.BlockOurSkill : row.BlockEnemySkill;
        // Just the first mode decides; any others in the row are not read.
        if (modes.Length == 0 || modes[0] == (int)EFieldBlockType.ENone)
            return false;
        // Without a size the radius is 0 and nothing is inside, so EBlockOutside then blocks at
        // any distance.
        var radius = row.Size.Length == 0 ? 0 : fieldEnt.GetAttrScale() * row.Size[0];
        // Compares squares to spare the root; a point exactly on the edge is outside.
        isInside = (entity.GetLocalAttrVirtualPos() - fieldEnt.GetLocalAttrVirtualPos()).SquaredLength < radius * radius;
        return (EFieldBlockType)modes[0] switch
        {
            EFieldBlockType.EBlockBoth => true,
            EFieldBlockType.EBlockInside => isInside,
            EFieldBlockType.EBlockOutside => !isInside,
            _ => false,
        };
    }

    /// <param name="surfacePos">where the way forward meets the field</param>
    public bool CheckBeBlockByField(ZEntity? entity, Vector3 curPos, Vector3 targetPos, out Vector3 surfacePos)
    {
        surfacePos = curPos;
        if (entity == null)
            return false;
        // The ray follows the entity's facing, and targetPos gives only its length. The caller
        // must be moving the way the entity faces, or the ray tests another path.
        var (rotation, length) = (entity.GetLocalAttrVirtualRot(), (curPos - targetPos).Length);
        var count = ZPhysics.GetRaycastCollider(curPos, rotation * Vector3.Forward, ZLayerUtils.LAYER_MASK_FIELD, length, fieldHits_);
        foreach (var hit in fieldHits_.AsSpan(0, count))
        {
            // Colliders of other entities and fields that let the entity through are passed over;
            // the first blocking field in the buffer ends the search.
            if (PhysxExt.GetCollider(hit) is not { } collider || !ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid) || ZEntityMgr.Instance.GetEntity(uuid) is not ZFieldEnt field
                || !CheckFieldBlockEntity(field, entity, out var isInside))
                continue;
            // The surface is sought from inside. Blocked from outside, surfacePos stays at curPos.
            if (isInside && ZPhysics.TryGetSphereSurfaceHitInfo(field, curPos, rotation, length, out var surface))
                surfacePos = surface.Point;
            return true;
        }
        return false;
    }
}
