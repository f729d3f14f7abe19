/*
 * Pairs a curve with a texture; loop, zero and range are fixed at construction.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class TextureCurve(KeyframeCurve c, float zero, bool loop, Vector2 range) { public KeyframeCurve Curve => c; public Texture2D Texture => throw null!; public bool Loop => loop; public float Zero => zero; public Vector2 Range => range; }
