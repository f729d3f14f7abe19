using Numerics = System.Numerics;

namespace Orvex.Utility.MathExt;

public static class Vector3Extent
{
    public static float GetVolume(this Vector3 vec) => vec.X * vec.Y * vec.Z;
    public static Vector3 Add(this Vector3 vec, float addValue) => new(vec.X + addValue, vec.Y + addValue, vec.Z + addValue);
    public static float[] ToFloat3(this Vector3 vec) => [vec.X, vec.Y, vec.Z];

    /// <summary>Zero for an array that is too short.</summary>
    public static Vector3 FromFloat3(this float[] f3) => f3.Length < 3 ? default : new(f3[0], f3[1], f3[2]);

    /// <summary>Every three numbers become a vector, the rest is left out; null when there is none.</summary>
    public static Vector3[]? FromFloat3Array(this float[] f3s)
    {
        if (f3s.Length < 3)
            return null;
        var vectors = new Vector3[f3s.Length / 3];
        for (var i = 0; i < vectors.Length; i++)
            vectors[i] = new(f3s[3 * i], f3s[3 * i + 1], f3s[3 * i + 2]);
        return vectors;
    }

    public static Vector3 ToVeltVector3(this Numerics.Vector3 vec) => new(vec.X, vec.Y, vec.Z);
    public static Numerics.Vector3 ToSystemVector3(this Vector3 vec) => new(vec.X, vec.Y, vec.Z);
}
