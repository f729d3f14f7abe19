/*
 * Works out the point on a struck body at which a blow is shown, and how far that point is from
 * the blow. CalculateBeHitPos settles the simple cases itself, including a random height for
 * HitTypeOutHand, and hands the rest to PlaceOfBlow. That one cuts the body with a plane and finds
 * the skin with ray casts. UnitOf turns a direction too short to use into zero and Cast answers
 * null to zero, so the steps need a fallback for null.
 */
using Orvex.Utility;
using VeltEngine;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

// Where on a body a blow lands.
partial class ZHitMgr
{
    /// <summary>How deep in a body a blow lands, in metres.</summary>
    const float beHitFloors = 0.1f;
    const float Shortest = 1e-5f;

    /// <summary>Blows of people are shown where they meet the body, all others in its place.</summary>
    public static bool IsNeedCalculateBeHitPos(ZEntity? attacker) => attacker?.EntType switch
    {
        null or EEntityType.EntBullet or EEntityType.EntClientBullet => false,
        EEntityType.EntChar => true,
        _ => attacker.TopSummoner is { EntType: EEntityType.EntChar },
    };

    /// <summary>Where a blow pushes, level.</summary>
    public static Vector3 CalculateBeHitHorDir(ZEntity? attacker, ZEntity target, Vector3 hitPos)
    {
        if (attacker != null)
            return attacker.GetLocalAttrVirtualRot() * Vector3.Forward;
        // Without an attacker the push runs from the blow to the body. A blow straight above or
        // below leaves no level way, so the body is pushed to its own back.
        var way = target.GetLocalAttrVirtualPos() - hitPos;
        way.Y = 0;
        return Mathf.Approximately(way.SquaredLength, 0) ? target.GetLocalAttrVirtualRot() * Vector3.Back : UnitOf(way);
    }

    /// <param name="squaredDistance">from the blow, to choose among parts of a body</param>
    public static Vector3 CalculateBeHitPos(ZEntity? attacker, ZEntity target, Vector3 hitPos, HitData? hitData, Collider? collider, out float squaredDistance, float hitScale)
    {
        // Stays 0 in the early returns below, which measure no distance.
        squaredDistance = 0;
        var place = target.GetLocalAttrVirtualPos();
        if (!IsNeedCalculateBeHitPos(attacker))
            return place;
        var height = target.Model?.GetAttrLogicHeight() ?? 0;
        var middle = place + Vector3.Up * (height / 2);
        if (collider == null || hitData == null)
            return collider != null && target.IsBodyPart ? collider.Bounds.Center : middle;
        // A part is not measured from its feet: with height 0, the random share below adds nothing
        // to the collider's middle.
        if (target.IsBodyPart)
            (place, height) = (collider.Bounds.Center, 0);
        if (hitData.HitType != EHitType.HitTypeOutHand)
            return PlaceOfBlow(attacker!, target, hitPos, hitData, collider, place, height, hitScale, out squaredDistance);
        // With a height of 2, a scaled P3 of 1.5 and a share of 0.5, the point lies 0.75 above the
        // feet or the blow, whichever is higher.
        var share = hitData.YMinRatio + Random.Shared.NextSingle() * (hitData.YMaxRatio - hitData.YMinRatio);
        var point = new Vector3(place.X, MathF.Max(place.Y, hitPos.Y) + MathF.Min(height, hitData.P3 * hitScale) * share, place.Z);
        squaredDistance = (hitPos - point).SquaredLength;
        return point;
    }

    /// <summary>
    /// A blow cuts through the air as a plane. Where that meets the middle of the body is P; the place lies between the surface that
    /// faces the blow and the point at which the blow comes in.
    /// </summary>
    static Vector3 PlaceOfBlow(ZEntity attacker, ZEntity target, in Vector3 hitPos, HitData hit, Collider collider, in Vector3 place, float height, float hitScale, out float squaredDistance)
    {
        var way = ZMathExtension.GetVectorByWeightXz(CalculateBeHitHorDir(attacker, target, hitPos), hit.DamageWeight.X, hit.DamageWeight.Y, hit.DamageWeightAngleY);
        var center = hitPos + Vector3.Up * ((hit.P3 * 0.5f + hit.DamagePosY) * hitScale);
        var point = place;
        // If the plane is upright, or meets the line at the place itself, the point stays at the
        // place and only the offset below moves it.
        if (TryMeet(place, center, NormalOf(hit, way), out var cut))
        {
            var bounds = collider.Bounds;
            var size = MathF.Max(bounds.Size.X, MathF.Max(bounds.Size.Y, bounds.Size.Z));
            cut = IntoBody(cut, collider, bounds, size);
            var surface = SurfaceFacing(attacker, collider, center, cut, size);
            // When the cast finds nothing, the entry lies on the upright line through the cut: at
            // the foot of the body if the cut is below it, else at the top.
            var entry = Cast(collider, cut - way * size, way, size + beHitFloors) ?? new(cut.X, cut.Y < place.Y ? place.Y : place.Y + height, cut.Z);
            var (a, b) = (ZMathExtension.GetHorizontalDistance(surface, cut), ZMathExtension.GetHorizontalDistance(entry, cut));
            // Equal distances take the middle, which also avoids dividing by zero when both are 0.
            // Otherwise a least length of 0.2 against distances of 0.5 and 0.3 gives a share of
            // 0.4.
            var share = Mathf.Approximately(a, b) ? 0.5f : MathF.Min(getHitBoundMinLength(hit) / MathF.Max(a, b), 1);
            if (share > 0.9f)
                share *= 0.9f;
            var between = surface + (entry - surface) * share;
            var outwards = UnitOf(between - cut);
            // Casting back from further out puts the point on the skin. If between and cut
            // coincide, outwards is zero and the cut itself is used.
            point = Cast(collider, between + outwards * size, -outwards, 2 * size) ?? cut;
        }
        // The unit vector includes height but only its X and Z are used, so an attacker high above
        // shifts the point by less than the full offset.
        var towards = UnitOf(attacker.GetLocalAttrVirtualPos() - point) * (target.Model?.GetAttrBeHitOffset() ?? 0);
        point = new(point.X + towards.X, point.Y, point.Z + towards.Z);
        squaredDistance = (center - way * getHitBoundMaxLength(hit) - point).SquaredLength;
        return point;
    }

    static Vector3 NormalOf(HitData hit, in Vector3 way)
    {
        if (Mathf.Approximately(hit.DamageWeight.X, 0))
            return Quaternion.AngleAxis(hit.DamageWeightAngleY, hit.DamageWeight.Y < 0 ? Vector3.Left : Vector3.Right) * Vector3.Up;
        // The plane holds the way and the level line across it. A way straight up or down gives a
        // zero normal, which TryMeet refuses.
        return UnitOf(Vector3.Cross(way, Quaternion.AngleAxis(90, Vector3.Up) * new Vector3(way.X, 0, way.Z)));
    }

    /// <summary>Where the upright line through a place meets the plane.</summary>
    static bool TryMeet(in Vector3 place, in Vector3 center, in Vector3 normal, out Vector3 point)
    {
        point = place;
        if (Mathf.Approximately(normal.Y, 0))
            return false;
        // Solves for the height at which the line crosses the plane: a level plane 1.5 above the
        // place gives 1.5 / 1. The normal's sign cancels out.
        point += Vector3.Up * (Vector3.Dot(center - place, normal) / normal.Y);
        return point != place;
    }

    /// <summary>
    /// Moves a point off the edge of the body. In bounds 2 high, a point 0.95 above the middle is
    /// moved 0.1 inwards, one 0.8 above is not.
    /// </summary>
    static Vector3 IntoBody(in Vector3 point, Collider collider, in Bounds bounds, float size)
    {
        var inwards = UnitOf(bounds.Center - point);
        if (!bounds.Contains(point))
            return Cast(collider, point, inwards, size) is { } hit ? hit + inwards * beHitFloors : point;
        return MathF.Abs(point.Y - bounds.Center.Y) > bounds.Size.Y / 2 - beHitFloors ? point + inwards * beHitFloors : point;
    }

    /// <summary>
    /// Casts along the line through the blow and the point from both ends. Of two surfaces the one
    /// nearer to the attacker wins, measured level; if only one is found it is taken, and if none,
    /// the point itself.
    /// </summary>
    static Vector3 SurfaceFacing(ZEntity attacker, Collider collider, in Vector3 center, in Vector3 point, float size)
    {
        var way = UnitOf(point - center);
        var (far, near) = (Cast(collider, point + way * size, -way, size), Cast(collider, point - way * size, way, size));
        if (far is not { } a || near is not { } b)
            return far ?? near ?? point;
        var place = attacker.GetLocalAttrVirtualPos();
        var facing = UnitOf(place - center);
        facing.Y = 0;
        return MathF.Abs(Vector3.Dot(a - place, facing)) < MathF.Abs(Vector3.Dot(b - place, facing)) ? a : b;
    }

    /// <summary>
    /// In an area that is not round, P1 = 3 and P2 = 1 give 0.5 here, while the greatest length is
    /// 3.
    /// </summary>
    static float getHitBoundMinLength(HitData hit) => IsRound(hit) ? MathF.Min(hit.P1, hit.P3) : MathF.Min(hit.P1, hit.P2) * 0.5f;

    static float getHitBoundMaxLength(HitData hit) => IsRound(hit) ? MathF.Max(hit.P1, hit.P3) : MathF.Max(hit.P1, hit.P2);

    static bool IsRound(HitData hit) => hit.HitArea is EDamageAreaType.DamageSector or EDamageAreaType.DamageSphere;

    static Vector3? Cast(Collider collider, in Vector3 from, in Vector3 direction, float length) =>
        direction != Vector3.Zero && collider.Raycast(from, direction, length, out var hit) ? hit.Point : null;

    static Vector3 UnitOf(in Vector3 v) => v.Length > Shortest ? v.Normalized : Vector3.Zero;
}
