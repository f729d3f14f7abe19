namespace Orvex.Physx.Character;

/// <summary>Vectors of the walker. Its one tolerance is stricter than that of the rest of the game.</summary>
static class Math
{
    const float Tolerance = 1e-4f;

    public static bool IsCircaZero(float x) => x is > -Tolerance and < Tolerance;
    public static bool IsCircaZero(Vector3 v) => IsCircaZero(v.X) && IsCircaZero(v.Y) && IsCircaZero(v.Z);
    public static float Dot(Vector3 v, Vector3 w) => Vector3.Dot(v, w);
    public static Vector3 Cross(Vector3 v, Vector3 w) => Vector3.Cross(v, w);
    public static float Magnitude(Vector3 v) => v.Length;

    /// <summary>Zero for a vector that is as good as zero.</summary>
    public static Vector3 Normalized(Vector3 v) => v.Length is var length and >= Tolerance ? v / length : default;

    public static void MagnitudeAndDirection(Vector3 v, out float magnitude, out Vector3 direction) => (magnitude, direction) = (v.Length, Normalized(v));

    public static void ClampMagnitude(ref Vector3 v, float maxLength)
    {
        if (v.SquaredLength > maxLength * maxLength)
            v *= maxLength / v.Length;
    }

    /// <summary>The direction has length 1.</summary>
    public static Vector3 ProjectOnDirection(Vector3 v, Vector3 direction) => direction * Dot(v, direction);

    public static Vector3 ProjectOnVector(Vector3 v, Vector3 w) => w * (Dot(v, w) / w.SquaredLength);

    /// <summary>The normal has length 1.</summary>
    public static Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) => v - normal * Dot(v, normal);

    /// <summary>Onto the plane along a direction, as a shadow falls.</summary>
    public static Vector3 ProjectOnPlane(Vector3 v, Vector3 normal, Vector3 direction) => v - direction * (Dot(v, normal) / Dot(direction, normal));
}
