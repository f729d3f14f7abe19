using ZPhysx;

namespace Orvex.Physx.Character;

static class StepDetectionUtils
{
    const float ProbeRadius = 0.25f, ProbeHeight = 0.85f;

    /// <summary>Whether there is floor just above a place that was touched: then it is the edge of a step.</summary>
    public static bool CheckFloorAbovePoint(Vector3 point, float capsuleRadius, float minFloorUp, Vector3 upDirection, QueryMask collisionMask, out RaycastHit floorHit) =>
        GeometryCasts.SphereCast(point + upDirection * (ProbeHeight * capsuleRadius), ProbeRadius * capsuleRadius, -upDirection, ProbeHeight * capsuleRadius,
            collisionMask, out floorHit, out var hasInitialOverlap)
        && !hasInitialOverlap && Math.Dot(floorHit.Normal, upDirection) > minFloorUp;
}
