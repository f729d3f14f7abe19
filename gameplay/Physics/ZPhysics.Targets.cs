using ZPhysx;

namespace Orvex.ZGame;

public static partial class ZPhysics
{
    const float Touch = 0.001f, BeforeWall = 0.1f;

    /// <summary>The ground under a place that lies off from an entity, as far as the way there is free.</summary>
    public static bool TryGetGroundPointByOffset(Vector3 entPos, Quaternion entRot, Vector3 offset, out Vector3 groundPos)
    {
        float length = offset.Length, height = global.TargetHitPosCheckHeight;
        var direction = (entRot * offset).Normalized;
        if (!CheckCollideRayCast(entPos + Vector3.Up * MathF.Min(length, height), direction, GroundLayerMask, length, out var hit))
            return PosRayCastMake(entPos, entRot, offset, out groundPos);
        Vector3 point;
        if (!IsWalkable(hit.Normal))
            point = hit.Point - direction * BeforeWall;
        else
        {
            // Uphill: look again from higher up.
            var reach = MathF.Max(length, height);
            var from = entPos + Vector3.Up * reach;
            point = CheckCollideRayCast(from, direction, GroundLayerMask, length, out hit) ? hit.Point - direction * BeforeWall : from + direction * reach;
        }
        groundPos = GetGroundProjectPos(point, length, -1);
        return true;
    }

    /// <summary>The same with a check of the way from above and back.</summary>
    public static bool PosRayCastMake(Vector3 pos, Quaternion rot, Vector3 offset, out Vector3 hitPos)
    {
        float height = global.TargetHitPosCheckHeight, depth = global.TargetHitPosCheckDown;
        Vector3 top = pos + Vector3.Up * height, target = top + rot * offset;
        var reached = CheckCollideRayCast(top, target, BlockLayerMask, out var hit) ? hit.Point : target;
        if (RayDown(reached + Vector3.Up * 0.1f, height + depth + 0.1f, BlockLayerMask, out hit)
            || CheckCollideRayCast(target, top, BlockLayerMask, out hit) && RayDown(new(hit.Point.X, pos.Y + height, hit.Point.Z), height + depth, BlockLayerMask, out hit))
        {
            hitPos = hit.Point;
            return true;
        }
        hitPos = pos + rot * Vector3.Forward;
        return false;
    }

    /// <summary>Where a body with this radius comes to stand after a motion; where it was when it can't move.</summary>
    public static bool TryGetMoveTargetPos(Vector3 pos, Vector3 motion, bool climbStep, float radius, out Vector3 targetPos)
    {
        targetPos = pos;
        var way = new Vector3(motion.X, climbStep ? CalcMaxYOffsetByDistance(motion.Length) : motion.Y, motion.Z);
        var length = way.Length;
        var direction = way.Normalized;
        var center = pos + Vector3.Up * radius;
        if (Scene.OverlapSphere(center, radius, BlockLayerMask, false))
            return false;
        center = PhysxExt.SphereCast(Scene, center, direction, BlockLayerMask, length, radius, out var hit)
            ? center + direction * hit.Distance + hit.Normal * Touch
            : center + way;
        if (Scene.OverlapSphere(center, radius, BlockLayerMask, false))
            return false;
        if (SphereDown(center, radius, 2 * length, BlockLayerMask, out hit))
        {
            targetPos = center + Vector3.Down * (hit.Distance + radius);
            return true;
        }

        // A deep drop ahead: the edge of it is behind the body.
        center += Vector3.Down * (2 * length);
        if (!PhysxExt.SphereCast(Scene, center, -direction, BlockLayerMask, length, radius, out hit))
            return false;
        var edge = center - direction * hit.Distance + hit.Normal * Touch;
        if (!RayDown(new(edge.X, pos.Y, edge.Z), StickLength, BlockLayerMask, out hit))
            return false;
        targetPos = hit.Point;
        return true;
    }
}
