/*
 * Groups stateless colour and light helpers that work only from their arguments.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class ColorTools
{
    public static Vector3 WhiteBalance(float temperature, float tint) => throw null!;
    /// <summary>
    /// The tuple elements are unnamed, so callers must rely on position.
    /// </summary>
    public static (Vector4, Vector4, Vector4) ShadowsMidtonesHighlights(Vector4 s, Vector4 m, Vector4 h) => throw null!;
    public static Color FromKelvin(float k) => throw null!;
    public static float LightShape(Light l, Vector3 toCamera) => throw null!;
}
