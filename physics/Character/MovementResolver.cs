/*
 * Turns a wanted motion into one that surfaces already met allow. GetMovementOneSurface and
 * GetMovementTwoSurfaces build a MovementProjector for each call and use it only for a surface the
 * motion runs into, or for a floor that must be followed. The struct holds only the up direction
 * and the floor limit, so calls do not depend on each other.
 */
namespace Orvex.Physx.Character;

/// <summary>What remains of a motion after it met one surface or two. A motion that leads away from them stays as it is.</summary>
readonly struct MovementResolver(Vector3 upDirection, float minFloorUp)
{
    /// <param name="forceFloorProjection">Follow a floor also where the motion would leave it.</param>
    public Vector3 GetMovementOneSurface(Vector3 movement, Vector3 normal, bool canClimbSteepSlope, bool forceFloorProjection) =>
        forceFloorProjection && IsFloor(normal) || Math.Dot(movement, normal) < 0 ? Projector(canClimbSteepSlope).ProjectOnSurface(movement, normal) : movement;

    public Vector3 GetMovementTwoSurfaces(Vector3 movement, Vector3 normal1, Vector3 normal2, bool canClimbSteepSlope, bool forceFloorProjection)
    {
        // Walls with normals (-1,0,0) and (0,0,-1) turn a motion of (1,0,1) into (0,0,1) or
        // (1,0,0); each runs into the other wall, and the upright crease leaves nothing of it, so
        // the result is zero.
        var projector = Projector(canClimbSteepSlope);
        bool follows1, follows2;
        // With a forced floor the flags name the floors, not the surfaces run into, so a wall
        // beside a floor is not followed alone.
        if (!forceFloorProjection || !IsThereAnyFloor(normal1, normal2, out follows1, out follows2))
        {
            (follows1, follows2) = (Math.Dot(movement, normal1) < 0, Math.Dot(movement, normal2) < 0);
            if (!follows1 && !follows2)
                return movement;
        }
        if (follows1 && projector.ProjectOnSurface(movement, normal1) is var first && Math.Dot(first, normal2) >= 0)
            return first;
        if (follows2 && projector.ProjectOnSurface(movement, normal2) is var second && Math.Dot(second, normal1) >= 0)
            return second;
        // The answer can be ignored: for parallel surfaces the vector is zero, which stops the
        // motion.
        projector.TryProjectOnSurfacesIntersection(movement, normal1, normal2, out var along);
        return along;
    }

    public bool IsThereAnyFloor(Vector3 normal1, Vector3 normal2, out bool isFloor1, out bool isFloor2)
    {
        (isFloor1, isFloor2) = (IsFloor(normal1), IsFloor(normal2));
        return isFloor1 || isFloor2;
    }

    bool IsFloor(Vector3 normal) => Math.Dot(normal, upDirection) > minFloorUp;
    MovementProjector Projector(bool canClimbSteepSlope) => new(upDirection, minFloorUp, !canClimbSteepSlope);
}
