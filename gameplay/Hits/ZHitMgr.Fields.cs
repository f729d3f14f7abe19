/*
 * Decides whether a field stops an entity on its way. CheckBeBlockByField casts a ray over the
 * length of the way and resolves colliders to fields, and CheckFieldBlockEntity weighs camp, mode
 * and position for each field found. The result says whether the way is blocked, and surfacePos
 * where.
 */
using VeltEngine;
using Orvex.Utility;
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.ZGame;

// Areas that let no shots in or out.
partial class ZHitMgr
{
    const int MostFields = 32;

    /// <summary>
    /// Refilled by each cast, so results must be used before the next one.
    /// </summary>
    readonly RaycastHit[] fields_ = new RaycastHit[MostFields];

    public bool CheckFieldBlockEntity(ZFieldEnt? field, ZEntity? entity, out bool isInside)
    {
        isInside = false;
        if (field?.FieldConfig is not { } row || entity == null)
            return false;
        var modes = ZCampMgr.Instance.IsFriendly(field, entity) ? row.BlockOurSkill : row.BlockEnemySkill;
        // A field without a size blocks nothing here, whatever its mode.
        if (modes.Length == 0 || modes[0] == 0 || row.Size.Length == 0)
            return false;
        var radius = field.GetAttrScale() * row.Size[0];
        // With scale 2 and size 3 the radius is 6: a distance of 5 gives 25 < 36 and is inside,
        // while 6 gives 36 and is outside.
        isInside = (entity.GetLocalAttrVirtualPos() - field.GetLocalAttrVirtualPos()).SquaredLength < radius * radius;
        return (EFieldBlockType)modes[0] switch { EFieldBlockType.EBlockBoth => true, EFieldBlockType.EBlockInside => isInside, EFieldBlockType.EBlockOutside => !isInside, _ => false };
    }

    /// <param name="surfacePos">where the way meets the area</param>
    public bool CheckBeBlockByField(ZEntity entity, Vector3 curPos, Vector3 targetPos, out Vector3 surfacePos)
    {
        surfacePos = curPos;
        var (rotation, length) = (entity.GetLocalAttrVirtualRot(), (curPos - targetPos).Length);
        var count = ZPhysics.GetRaycastCollider(curPos, rotation * Vector3.Forward, ZLayerUtils.LAYER_MASK_FIELD, length, fields_);
        // Entries from count onwards may be left over from an earlier cast and must not be read.
        for (var i = 0; i < count; i++)
            if (PhysxExt.GetCollider(fields_[i]) is { } collider && ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid) && ZEntityMgr.Instance.GetEntity(uuid) is ZFieldEnt field
                && CheckFieldBlockEntity(field, entity, out var isInside))
            {
                if (isInside && ZPhysics.TryGetSphereSurfaceHitInfo(field, curPos, rotation, length, out var hit))
                    surfacePos = hit.Point;
                return true;
            }
        return false;
    }
}
