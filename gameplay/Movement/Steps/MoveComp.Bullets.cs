/*
 * Moves a bullet's logical position by one step, or only its predicted target. PlayerBulletMove
 * asks for obstacles, a cliff and the ground in that order, each working on the target that the
 * one before left, so a later answer can replace an earlier one. TryGetGround picks the ground
 * probe that fits the bullet's shape.
 */
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Bullets have no body: a ray to their front tells what is in the way.
partial class MoveComp
{
    const float CliffRadius = 0.25f;

    public EMoveResult PlayerBulletMove(Vector3 offset, EMoveOption moveOption)
    {
        if (!IsSound(offset, nameof(PlayerBulletMove)) || offset.SquaredLength <= float.Epsilon)
            return 0;
        var (from, height) = (Host.GetLocalAttrVirtualPos(), Host.GetAttr<Vector3>(EAttrType.AttrOffset).Y);
        var (target, front) = (from + offset, offset.Normalized * Host.Model!.GetAttrGoRadius());
        var result = default(EMoveResult);
        // A field counts only if its surface lies between both ends of the ray: from 0 to 3, a
        // surface at 2 gives 2 * -1 = -2 and blocks, one at 4 gives 4 * 1 = 4 and does not.
        if ((moveOption & (EMoveOption.ECheckHorHit | EMoveOption.ECheckVerHit)) != 0 && ZPhysics.CheckCollideRayCast(from, target + front, BlockLayerMask, out _)
            || (moveOption & EMoveOption.ECheckField) != 0 && ZHitMgr.Instance.CheckBeBlockByField(Host, from, target + front, out var surface)
                && Vector3.Dot(surface - from, surface - (target + front)) < 0)
            (target, result) = (from, EMoveResult.EHitHappened);
        if ((moveOption & EMoveOption.ECheckCliff) != 0)
        {
            // A walkable slope may fall this much over the step: at a limit of 45 degrees, a step
            // of 2 allows 2.
            var step = offset.Length * MathF.Tan(Global.MoveSlopeLimit * Mathf.Deg2Rad);
            if (ZPhysics.IsOnCliff(target + front, height + step + 0.5f * Global.NavMeshRadius, CliffRadius, -1, false))
            {
                target = from + Vector3.Up * offset.Y;
                result |= EMoveResult.ECliffHappened;
            }
        }
        if ((moveOption & EMoveOption.EStickGround) != 0 && TryGetGround(target, out var ground))
            target = ground + Vector3.Up * height;
        if ((moveOption & EMoveOption.EIsPredict) != 0)
            Host.SetLocalAttrVirtualTargetPos(target);
        else
            Host.SetLocalAttrVirtualPos(target);
        return result;
    }

    /// <summary>Only balls and cubes keep to the ground.</summary>
    bool TryGetGround(Vector3 target, out Vector3 ground)
    {
        ground = target;
        return Host.GetBulletAttr().ShapeType switch
        {
            EBulletShapeType.BulletShapeCube => ZPhysics.TryGetGroundStickPointByBox(target, Vector3.One * Global.NavMeshRadius, Host.GetLocalAttrVirtualRot(), out ground, true),
            EBulletShapeType.BulletShapeBall => ZPhysics.TryGetGroundStickPointBySphere(target, Global.NavMeshRadius, out ground, true, false, 0, true),
            _ => false,
        };
    }
}
