/*
 * Looks for ground by casting down from a little above a place, and turns the hit into a point to
 * stand on, a rotation that follows the slope, or the answer that there is a cliff. The stick
 * methods take their start height and reach from StickAbove and StickLength and give the place
 * itself back when they fail. Where checkSlope is set, IsWalkable has to accept the normal as
 * well. The ball searches try again with a thinner ball when the first contact is too steep, since
 * a wide one can catch on an edge beside good ground.
 */
using Orvex.Utility;
using VeltEngine;
using ZPhysx;

namespace Orvex.ZGame;

public static partial class ZPhysics
{
    /// <summary>
    /// The ball's lowest point lies 0.1 below pos whatever the radius: with 0.5 the centre is 0.4
    /// above. That lets a body that hovers slightly still count as standing.
    /// </summary>
    public static bool IsPointOnGroundBySphere(Vector3 pos, float radius) =>
        Scene.OverlapSphere(pos + Vector3.Up * (radius - 0.1f), radius, GroundLayerMask, PhysxExt.DefaultQueryTrigger);

    public static bool IsPointOnGround(Vector3 pos, float distance, out RaycastHit hitInfo, bool checkSlope) =>
        RayDown(pos, distance, GroundLayerMask, out hitInfo) && (!checkSlope || IsWalkable(hitInfo.Normal));

    /// <summary>The ground near a place, or the place itself.</summary>
    public static bool TryGetGroundStickPoint(Vector3 pos, out Vector3 groundPos, bool checkSlope)
    {
        groundPos = pos;
        // With StickAbove 1 and StickLength 3 this finds ground from 1 above the place to 2 below
        // it.
        if (!RayDown(pos + Vector3.Up * StickAbove, StickLength, GroundLayerMask, out var hit) || checkSlope && !IsWalkable(hit.Normal))
            return false;
        groundPos = hit.Point + StickGroundRaiseUpDis;
        return true;
    }

    public static bool TryGetGroundStickPointByBox(Vector3 pos, Vector3 halfExtents, Quaternion rot, out Vector3 groundPos, bool checkSlope)
    {
        groundPos = pos;
        if (!PhysxExt.BoxCast(Scene, pos + Vector3.Up * (halfExtents.Y + StickAbove), Vector3.Down, GroundLayerMask, StickLength, halfExtents, rot, out var hit)
            || checkSlope && !IsWalkable(hit.Normal))
            return false;
        // The box may touch ground with a corner, so only the height is taken from the hit and the
        // place keeps its X and Z.
        groundPos = new(pos.X, hit.Point.Y, pos.Z);
        return true;
    }

    public static bool TryGetGroundStickPointBySphere(Vector3 pos, float radius, out Vector3 stickPos, bool checkSlope, bool checkWater, float extDistance, bool checkBlock) =>
        TryGetGroundStickPointBySphere(pos, radius, out stickPos, out _, checkSlope, checkWater, extDistance, checkBlock);

    /// <summary>Where the feet of a body with this radius rest, or the place itself.</summary>
    public static bool TryGetGroundStickPointBySphere(
        Vector3 pos, float radius, out Vector3 stickPos, out StickPointType stickType, bool checkSlope, bool checkWater, float extDistance, bool checkBlock)
    {
        (stickPos, stickType) = (pos, StickPointType.None);
        // A layer whose check is off leaves the mask, so the cast goes through it to what lies
        // below. Without checkWater the type can't become Water.
        var mask = GroundLayerMask & ~(checkWater ? 0 : ZLayerUtils.LAYER_MASK_WATER) & ~(checkBlock ? 0 : ZLayerUtils.LAYER_MASK_BLOCK);
        radius = RadiusOr(radius);
        var isThere = SphereDown(pos + Vector3.Up * (StickAbove + radius), radius, StickLength + extDistance, mask, out var hit);
        // It may only have touched a tree: a thinner body finds the ground beside it.
        if (isThere && radius > SphereCastRadiusDefault && !IsWalkable(hit.Normal)
            && SphereDown(pos + Vector3.Up * (StickAbove + SphereCastRadiusDefault), SphereCastRadiusDefault, StickLength + extDistance, mask, out var beside))
            (hit, radius) = (beside, SphereCastRadiusDefault);
        if (!isThere || checkSlope && !IsWalkable(hit.Normal))
            return false;
        stickType = PhysxExt.GetColliderLayer(hit) == ZLayerUtils.LAYER_WATER ? StickPointType.Water : StickPointType.Ground;
        // Point plus normal times radius is the ball's centre, and one radius down from there is
        // its lowest point. A normal of (0.6, 0.8, 0) with radius 0.5 shifts the point by (0.3,
        // -0.1, 0); level ground shifts it by nothing. The radius must belong to the ball that
        // made the hit, which is why both are swapped together above.
        stickPos = hit.Point + (hit.Normal.Normalized - Vector3.Up) * radius + StickGroundRaiseUpDis;
        return true;
    }

    /// <summary>What lies straight below, or the place itself. The mask -1 means the ground.</summary>
    public static Vector3 GetGroundProjectPos(Vector3 point, float offsetY, int layerMask) =>
        RayDown(point, offsetY, layerMask == -1 ? GroundLayerMask : layerMask, out var hit) ? hit.Point : point;

    public static bool TryGetGroundProjectPosAngleNormal(Vector3 point, float addHeight, out Vector3 groundPos, out float groundAngle, out Vector3 groundNormal)
    {
        (groundPos, groundAngle, groundNormal) = (default, 0, default);
        // The caller has already raised point by addHeight, so the ray ends TargetHitPosCheckDown
        // below the unraised place. The extra 0.1 at both ends catches ground level with point.
        if (!RayDown(point + Vector3.Up * 0.1f, global.TargetHitPosCheckDown + addHeight + 0.1f, GroundLayerMask, out var hit))
            return false;
        (groundPos, groundAngle, groundNormal) = (hit.Point, Vector3.Angle(hit.Normal, Vector3.Up), hit.Normal);
        return true;
    }

    /// <summary>The ground below a place, and how something lies on it.</summary>
    /// <param name="fromPos">Whence it came, so that the search does not begin above a roof.</param>
    public static bool TryGetGroundStickPosAndRotAndNormal(
        ZMathExtension.ZVector3 fromPos, Vector3 targetPos, Quaternion targetRot, out Vector3 groundPos, out Quaternion groundRot, out Vector3 groundNormal, float entityHeight)
    {
        var height = 0.5f;
        if (fromPos.IsNotDefault)
        {
            var way = fromPos.Value - targetPos;
            // As high as a climb of 45 degrees from fromPos would be above the target: 3 m away
            // and 1 m higher gives 4, 1 m lower gives 2.
            height = System.Math.Clamp(new Vector3(way.X, 0, way.Z).Length + way.Y, 0.1f, 10);
            if (entityHeight < height && CheckCollideRayCast(fromPos.Value, targetPos + Vector3.Up * height, GroundLayerMask, out _))
                height = entityHeight;
        }
        groundRot = Quaternion.Identity;
        if (!TryGetGroundProjectPosAngleNormal(targetPos + Vector3.Up * height, height, out groundPos, out _, out groundNormal))
            return false;
        // Level ground gives 90 - 90 = 0; ground that rises 20 degrees ahead gives 110 - 90 = 20.
        // Roll is found in the same way from the right side, with the sign turned.
        var pitch = Vector3.Angle(groundNormal, targetRot * Vector3.Forward) - 90;
        var roll = 90 - Vector3.Angle(groundNormal, targetRot * Vector3.Right);
        groundRot = targetRot * Quaternion.AngleAxis(pitch, Vector3.Left) * Quaternion.Euler(0, 0, -roll);
        return true;
    }

    /// <summary>Whether there is nothing to stand on below.</summary>
    public static bool IsOnCliff(Vector3 pos, float distance, float checkRadius, float maxStep, bool checkSlope)
    {
        var step = Mathf.Approximately(distance, 0) ? global.MoveStepOffset : distance;
        var radius = RadiusOr(checkRadius);
        var height = step + checkRadius;
        var from = pos + Vector3.Up * height;
        var mask = GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER;
        if (!SphereDown(from, radius, height + distance, mask, out var hit))
            return true;
        if (!checkSlope || IsWalkable(hit.Normal))
            return false;

        // It may only have touched an edge: a thinner body finds the ground beside it.
        radius *= MathF.Sin(global.MoveSlopeLimit * Mathf.Deg2Rad);
        // A contact at the slope limit or steeper lies at least radius times the sine of that
        // limit away from the ball's axis, so the thinner ball gets past that edge. At a limit of
        // 30 degrees it has half the radius.
        return !(SphereDown(from, radius, height + distance, mask, out hit) && IsWalkable(hit.Normal));
    }

    static int StickAbove => global.StickOnGroundDatas[0];
    static int StickLength => global.StickOnGroundDatas[1];
}
