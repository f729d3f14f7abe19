using ZPhysx;
using ZPhysx.Velt;

namespace Orvex.Physx.Character;

// The shortest way out may lead through a wall. Only the core of the capsule counts there, so that it may lean on something for a moment.
static partial class OverlapResolver
{
    const int Directions = 8, FarthestRing = 6, MostHits = 32;
    const float CoreOverRadius = 0.5f;

    /// <summary>Whether it gets there straight without coming into anything. What it is in already lets it go.</summary>
    public static bool IsOpen(Vector3 position, Vector3 target, Quaternion rotation, in CapsuleShapeInfo shape, in QueryMask collisionMask)
    {
        Span<RaycastHit> hits = stackalloc RaycastHit[MostHits];
        Math.MagnitudeAndDirection(target - position, out var distance, out var direction);
        var up = new Vector3(0, shape.Height / 2 - shape.Radius, 0);
        Vector3 lower = position + rotation * (shape.Center - up), upper = position + rotation * (shape.Center + up);
        var count = PhysxContext.DefaultScene.CapsuleCastAll(
            upper, lower, direction, collisionMask, distance + CharacterCapsule.OverlapMargin, false, shape.Radius * CoreOverRadius, hits);
        return count == 0 || hits[count - 1].Distance <= 0;
    }

    /// <summary>The nearest free place around or above it to which a way is open.</summary>
    public static bool TryFindRoom(Vector3 position, Quaternion rotation, in CapsuleShapeInfo shape, float contactOffset, in QueryMask collisionMask, out Vector3 room)
    {
        var nearest = float.PositiveInfinity;
        room = position;
        for (var ring = 1; ring <= FarthestRing && nearest == float.PositiveInfinity; ring++)
            for (var i = 0; i <= Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(2 * MathF.PI * i / Directions);
                var way = rotation * (i < Directions ? new(sin, 0, cos) : Vector3.Up) * (ring * shape.Radius);
                if (TryResolveCapsuleOverlap(position + way, rotation, shape, contactOffset, collisionMask, out var end)
                    && (end - position).Length is var distance && distance < nearest && IsOpen(position, end, rotation, shape, collisionMask))
                    (room, nearest) = (end, distance);
            }
        return nearest < float.PositiveInfinity;
    }
}
