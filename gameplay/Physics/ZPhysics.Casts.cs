/*
 * Finds what blocks a ray or a body pushed along a straight line, and collects several hits on one
 * ray or ball sweep into the caller's buffer. The capsule, ball and box checks build a Sweep from
 * the two points, cast the shape with its start, direction and length, and let Sweep.Blocks decide
 * whether the hit counts. With ignoreStep, hitInfo can therefore hold a hit on a slope while the
 * answer is false, so go by the returned bool.
 */
using ZPhysx;

namespace Orvex.ZGame;

public static partial class ZPhysics
{
    const float StepMargin = 0.01f;

    public static bool CheckCollideRayCast(Vector3 fromPos, Vector3 toPos, int layerMask, out RaycastHit hitInfo) =>
        CheckCollideRayCast(fromPos, (toPos - fromPos).Normalized, layerMask, Vector3.Distance(fromPos, toPos), out hitInfo);

    public static bool CheckCollideRayCast(Vector3 fromPos, Vector3 direction, int layerMask, float distance, out RaycastHit hitInfo) =>
        PhysxExt.Raycast(Scene, fromPos, direction, layerMask, distance, out hitInfo);

    /// <param name="ignoreStep">Go over steps and up walkable slopes.</param>
    /// <param name="imitateServer">Take the sizes that the server's ground map was made with.</param>
    public static bool CheckCollideCapsuleCast(Vector3 fromPos, Vector3 toPos, float height, float radius, int layerMask, out RaycastHit hitInfo, bool ignoreStep, bool imitateServer)
    {
        var sweep = new Sweep(fromPos, toPos, height, radius, ignoreStep, imitateServer);
        var half = Vector3.Up * (height / 2);
        // Arguments run from left to right, so the cast has filled hitInfo before Blocks reads it.
        return sweep.Blocks(PhysxExt.CapsuleCast(Scene, sweep.Center + half, sweep.Center - half, sweep.Direction, layerMask, sweep.Distance, Thin(radius, imitateServer), out hitInfo), hitInfo);
    }

    public static bool CheckCollideSphereCast(Vector3 fromPos, float radius, Vector3 toPos, int layerMask, out RaycastHit hitInfo, bool ignoreStep, bool imitateServer)
    {
        var sweep = new Sweep(fromPos, toPos, radius, radius, ignoreStep, imitateServer);
        return sweep.Blocks(PhysxExt.SphereCast(Scene, sweep.Center, sweep.Direction, layerMask, sweep.Distance, Thin(radius, imitateServer), out hitInfo), hitInfo);
    }

    public static bool CheckColliderBoxCast(Vector3 fromPos, Vector3 halfExtents, Quaternion rotation, Vector3 toPos, int layerMask, out RaycastHit hitInfo, bool ignoreStep, bool imitateServer)
    {
        // The half diagonal of the base covers the box at whatever turn about the vertical: half
        // extents 0.3 and 0.4 begin it 0.5 behind fromPos.
        var sweep = new Sweep(fromPos, toPos, halfExtents.Y, MathF.Sqrt(halfExtents.X * halfExtents.X + halfExtents.Z * halfExtents.Z), ignoreStep, imitateServer);
        var half = imitateServer ? Vector3.One * global.NavMeshRadius : halfExtents;
        return sweep.Blocks(PhysxExt.BoxCast(Scene, sweep.Center, sweep.Direction, layerMask, sweep.Distance, half, rotation, out hitInfo), hitInfo);
    }

    /// <summary>The nearest ones first. Passes through triggers.</summary>
    public static int SphereCastAll(Vector3 originPosition, Vector3 direction, int layerMask, float maxDistance, float radius, Span<RaycastHit> hitArray) =>
        Sorted(hitArray, Scene.SphereCastAll(originPosition, direction, layerMask, maxDistance, false, RadiusOr(radius), hitArray));

    /// <summary>The nearest ones first.</summary>
    public static int RaycastAllSorted(Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Span<RaycastHit> hits) =>
        Sorted(hits, Scene.RaycastAll(originPosition, direction, queryMask, maxDistance, queryTrigger, hits));

    public static int GetRaycastCollider(Vector3 fromPos, Vector3 dir, int layerMask, float maxDistance, Span<RaycastHit> hitInfos) =>
        Scene.RaycastAll(fromPos, dir, layerMask, maxDistance, PhysxExt.DefaultQueryTrigger, hitInfos);

    static float Thin(float radius, bool imitateServer) => imitateServer ? global.NavMeshRadius : radius - global.MoveSkinWidth;

    static int Sorted(Span<RaycastHit> hits, int count)
    {
        // Sorts only the filled part; the query has already run as an argument of the call.
        // Entries from count on are left as they were.
        hits[..count].Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return count;
    }

    /// <summary>A way over the ground, lifted by the size of the body and begun a little behind.</summary>
    readonly struct Sweep
    {
        readonly bool ignoreStep;

        public readonly Vector3 Center, Direction;
        public readonly float Distance;

        public Sweep(Vector3 fromPos, Vector3 toPos, float size, float backOff, bool ignoreStep, bool imitateServer)
        {
            this.ignoreStep = ignoreStep;
            Direction = (toPos - fromPos).Normalized;
            var lift = imitateServer ? global.NavMeshRadius : size;
            // Raising the shape carries it over steps: with a size of 0.5 and a step of 0.3 the
            // lift is 0.81, so its underside passes 0.31 above the way, just clear of the step.
            if (ignoreStep)
                lift += (imitateServer ? global.NavMeshThreshold : global.MoveStepOffset) + StepMargin;
            Center = fromPos + Vector3.Up * lift - Direction * backOff;
            // Both ends have the same lift, so this is the way plus backOff: 5 m with a backOff of
            // 0.5 gives 5.5. The distance in a hit counts from Center too, not from fromPos.
            Distance = Vector3.Distance(Center, toPos + Vector3.Up * lift);
        }

        /// <summary>
        /// Turns the angle between the way back and the normal into a steepness along the way. On a
        /// level way a wall gives 90 - 0 = 90 and blocks, while a 30 degree slope gives 90 - 60 =
        /// 30 and blocks only if MoveSlopeLimit is 30 or less.
        /// </summary>
        public bool Blocks(bool isHit, in RaycastHit hit) =>
            isHit && (!ignoreStep || 90 - Vector3.Angle(-Direction, hit.Normal) >= global.MoveSlopeLimit);
    }
}
