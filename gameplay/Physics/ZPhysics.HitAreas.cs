/*
 * Finds the colliders inside the area of a hit and tests whether a model's shape would touch
 * something at a place. GetIntersectCollider lets the scene fill the caller's results with a box,
 * ball or ray query; for cylinders, sectors and rings, Keep then drops what the box caught outside
 * the true form. Those finer tests work on the level plane and treat a collider as a disk around
 * the middle of its bounds, so height is judged by the box alone. Only results up to the returned
 * count are meant.
 */
using Halvor.Table;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

public static partial class ZPhysics
{
    const int MostPoints = 32;

    /// <summary>
    /// One buffer for all calls of TestModelCollider, so two of them must not overlap. Old
    /// colliders stay in it, and only those below the latest count are valid.
    /// </summary>
    static readonly Collider?[] touched = new Collider?[16];

    /// <summary>Who is in the area of a hit. Gives how many there was room for.</summary>
    /// <param name="p1">Length or radius; of a ring the inner one.</param>
    /// <param name="p2">Width; of a sector its angle, of a ring its outer radius.</param>
    /// <param name="p3">Height.</param>
    public static int GetIntersectCollider(EDamageAreaType area, float p1, float p2, float p3, Vector3 hitPos, Collider?[] results, Quaternion rot, Vector3 normal, int mask, float hitScale)
    {
        switch (area)
        {
            case EDamageAreaType.DamageCylinder:
                return CheckCylinder(p1, p3, hitPos, results, rot, normal, mask, hitScale);
            case EDamageAreaType.DamageCube:
                // The area stands on hitPos, so its centre goes up the normal by half the scaled
                // height: a height of 2 at hitScale 1.5 puts it 1.5 up.
                return Scene.OverlapBox(hitPos + normal * (p3 * 0.5f * hitScale), rot, new Vector3(p2, p3, p1) * (0.5f * hitScale), mask, PhysxExt.DefaultQueryTrigger, results);
            case EDamageAreaType.DamageSector:
                var sector = (hitPos, Forward: Flat(rot * Vector3.Forward).Normalized, HalfAngle: 0.5f * p2 * Mathf.Deg2Rad, Length: hitScale * p1);
                // The cylinder check runs first, as an argument, and has already thinned out
                // results when Keep goes over them with the sector.
                return Keep(results, CheckCylinder(p1, p3, hitPos, results, rot, normal, mask, hitScale), sector, static (collider, sector) =>
                    IsSectorDiskIntersect(Flat(collider.Bounds.Center - sector.hitPos), sector.Forward, sector.HalfAngle, sector.Length, GetCollideRadius(collider)));
            case EDamageAreaType.DamageAnnulus:
                // The outer radius becomes a width here because only the inner one is scaled: 2
                // and 5 at hitScale 2 make a ring from 4 to 7.
                return CheckAnnulus(p1, p2 - p1, p3, hitPos, results, rot, normal, mask, hitScale);
            case EDamageAreaType.DamageSphere:
                return Scene.OverlapSphere(hitPos + normal * (p1 * hitScale), p1 * hitScale, mask, PhysxExt.DefaultQueryTrigger, results);
            case EDamageAreaType.DamagePoint:
                return CheckPoint(hitPos, rot, p1, mask, results);
            default:
                return 0;
        }
    }

    /// <summary>Whether a model of this form would touch something there.</summary>
    /// <param name="besides">whose colliders don't count</param>
    public static bool TestModelCollider(ECollideType collideType, NumberArray goData, Vector3 pos, Quaternion rot, float scale, int mask, HashSet<long>? besides = null)
    {
        var up = rot * Vector3.Up;
        int count;
        switch (collideType)
        {
            case ECollideType.CollideCylinder:
                var (tall, radius) = goData.Length > 1 ? (goData[0], goData[1]) : (1, 0.5f);
                // The two points are the centres of the round ends, so the capsule fills the space
                // from pos to tall: 2 high with radius 0.5 has them at 0.5 and 1.5.
                count = Scene.OverlapCapsule(pos + up * (tall - radius), pos + up * radius, radius, mask, PhysxExt.DefaultQueryTrigger, touched);
                break;
            case ECollideType.CollideCube:
                var (width, depth, height) = goData.Length > 2 ? (goData[0], goData[1], goData[2]) : (1, 1, 1);
                var half = new Vector3(depth, height, width) * (0.5f * scale);
                count = Scene.OverlapBox(pos + up * half.Y, rot, half, mask, PhysxExt.DefaultQueryTrigger, touched);
                break;
            default:
                return false;
        }
        for (var i = 0; i < count; i++)
            if (besides == null || !ZColliderMgr.Instance.TryGetUuidByCollider(touched[i]!, out var uuid) || !besides.Contains(uuid))
                return true;
        return false;
    }

    static int CheckCylinder(float radius, float height, Vector3 hitPos, Collider?[] results, Quaternion rot, Vector3 normal, int mask, float hitScale)
    {
        var half = new Vector3(radius, height * 0.5f, radius) * hitScale;
        var count = Scene.OverlapBox(hitPos + normal * half.Y, rot, half, mask, PhysxExt.DefaultQueryTrigger, results);
        // Cuts off the corners of the box: with radius 2 a collider centred at (2, 2) is 2.83 away
        // and drops out unless its own radius is at least 0.83.
        return Keep(results, count, (hitPos, Radius: half.X), static (collider, disk) => Flat(collider.Bounds.Center - disk.hitPos).Length <= disk.Radius + GetCollideRadius(collider));
    }

    /// <summary>The width and the height of a ring don't grow with the hit.</summary>
    static int CheckAnnulus(float internalRadius, float annulusWidth, float height, Vector3 hitPos, Collider?[] results, Quaternion rot, Vector3 normal, int mask, float hitScale)
    {
        float inner = internalRadius * hitScale, outer = inner + annulusWidth;
        var count = Scene.OverlapBox(hitPos + normal * (height / 2), rot, new(outer, height / 2, outer), mask, PhysxExt.DefaultQueryTrigger, results);
        return Keep(results, count, (hitPos, inner, outer), static (collider, ring) => GetCollideRadius(collider) is var radius
            && Flat(collider.Bounds.Center - ring.hitPos).Length is var distance && distance >= MathF.Max(ring.inner - radius, 0) && distance <= ring.outer + radius);
    }

    static int CheckPoint(Vector3 hitPos, Quaternion rot, float rayLen, int mask, Collider?[] results)
    {
        // Bounded by MostPoints to keep the stack small, and by results so that the copy below
        // fits.
        Span<RaycastHit> hits = stackalloc RaycastHit[Math.Min(MostPoints, results.Length)];
        var count = GetRaycastCollider(hitPos, rot * Vector3.Forward, mask, rayLen, hits);
        for (var i = 0; i < count; i++)
            results[i] = PhysxExt.GetCollider(hits[i]);
        return count;
    }

    /// <summary>
    /// Moves the colliders that pass to the front, in their order. kept never overtakes i, so no
    /// entry is overwritten before it was read; those after the returned count are leftovers. The
    /// area comes in as a value so that the tests can be static and capture nothing.
    /// </summary>
    static int Keep<T>(Collider?[] results, int count, T area, Func<Collider, T, bool> isMeant)
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
            if (results[i] is { } collider && isMeant(collider, area))
                results[kept++] = collider;
        return kept;
    }

    /// <summary>How far it reaches from its middle, seen from above.</summary>
    static float GetCollideRadius(Collider collider) => collider switch
    {
        CapsuleCollider capsule => capsule.Radius,
        SphereCollider sphere => sphere.Radius,
        _ => collider.Bounds.Size is var size ? MathF.Max(size.X, size.Z) : 0,
    };

    /// <summary>Whether a disk touches a sector that begins at the zero point.</summary>
    static bool IsSectorDiskIntersect(Vector3 disk, Vector3 forward, float halfAngle, float length, float radius)
    {
        if (disk.Length > length + radius)
            return false;
        // Turns the disk's centre into a distance along forward and one beside it, which needs
        // forward level and of length 1. The absolute value folds both halves of the sector into
        // one, so a single edge is left to test.
        float along = Vector3.Dot(forward, disk), beside = MathF.Abs(forward.X * disk.Z - forward.Z * disk.X);
        if (along > disk.Length * MathF.Cos(halfAngle))
            return true;
        var side = new Vector2(MathF.Cos(halfAngle), MathF.Sin(halfAngle));
        // The nearest point of the edge, held between the tip and the end. With a half angle of 45
        // degrees, length 5 and a disk 3 straight to the side, it is (1.5, 1.5); the squared
        // distance is 4.5, so a radius of 2 misses and 2.2 touches.
        var onSide = Math.Clamp(along * side.X + beside * side.Y, 0, length);
        return (new Vector2(along, beside) - side * onSide).SquaredLength <= radius * radius;
    }

    static Vector3 Flat(Vector3 v) => new(v.X, 0, v.Z);
}
