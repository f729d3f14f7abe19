namespace Orvex.Physx.Character;

static class MovementSurfaceUtils
{
    /// <summary>Above it a slope can be slid down, below its opposite it hangs over.</summary>
    public const float WallUp = 0.173f;

    const float LevelCeilingUp = -0.99f;

    public static MovementSurface GetMovementSurface(Vector3 normal, Vector3 upDirection, float minFloorUp) => Math.Dot(normal, upDirection) switch
    {
        var up when up > minFloorUp => MovementSurface.Floor,
        > WallUp => MovementSurface.SteepSlope,
        > -WallUp => MovementSurface.Wall,
        > LevelCeilingUp => MovementSurface.SlopedCeiling,
        _ => MovementSurface.FlatCeiling,
    };
}
