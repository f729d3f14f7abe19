namespace Orvex.Physx.Character;

/// <summary>Turns a motion so that it follows what it met.</summary>
readonly struct MovementProjector(Vector3 upDirection, float minFloorUp, bool preventMovingUpSteepSlope)
{
    public Vector3 ProjectOnSurface(Vector3 movement, Vector3 normal)
    {
        var up = Math.Dot(normal, upDirection);

        // On a floor one walks as far as on level ground, seen from above.
        if (up > minFloorUp)
            return Math.ProjectOnPlane(movement, normal, upDirection);
        var projected = Math.ProjectOnPlane(movement, normal);
        return up > -MovementSurfaceUtils.WallUp && preventMovingUpSteepSlope && Math.Dot(upDirection, projected) > 0
            ? Math.ProjectOnVector(movement, Math.Cross(normal, upDirection))
            : projected;
    }

    /// <summary>Along the line where two surfaces meet; false when they are parallel.</summary>
    public bool TryProjectOnSurfacesIntersection(Vector3 movement, Vector3 normal1, Vector3 normal2, out Vector3 projectedVector)
    {
        projectedVector = default;
        var crease = Math.Cross(normal1, normal2);
        if (crease.SquaredLength < 1e-4f)
            return false;
        crease = Math.Normalized(crease);
        float up1 = Math.Dot(normal1, upDirection), up2 = Math.Dot(normal2, upDirection);
        if (up1 > minFloorUp || up2 > minFloorUp)
        {
            projectedVector = Math.ProjectOnDirection(Math.ProjectOnPlane(movement, upDirection), crease);
            return true;
        }
        projectedVector = Math.ProjectOnDirection(movement, crease);
        if ((up1 > -MovementSurfaceUtils.WallUp || up2 > -MovementSurfaceUtils.WallUp) && preventMovingUpSteepSlope && Math.Dot(projectedVector, upDirection) > 0)
            projectedVector = default;
        return true;
    }
}
