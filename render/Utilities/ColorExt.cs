/*
 * Converts between colours and float vectors channel by channel, without any change of colour
 * space; ToFloat3 drops the alpha.
 */
namespace Halvor.Rendering;

public static class ColorExt
{
    public static Vector3 ToFloat3(this Color color) => new(color.R, color.G, color.B);
    public static Vector4 ToFloat4(this Color color) => new(color.R, color.G, color.B, color.A);
    public static Color ToColor(this Vector3 v) => new(v.X, v.Y, v.Z);
    public static Color ToColor(this Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}
