/*
 * Colour of four floats with conversions, blending, parsing and equality.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

/// <summary>
/// Alpha defaults to 1, so new Color(1, 0, 0) is opaque red.
/// </summary>
public struct Color(float r, float g, float b, float a = 1) : IEquatable<Color>
{
    public float R = r, G = g, B = b, A = a;
    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    /// <summary>
    /// The struct default leaves the four channels at 0, so it is transparent, whereas Black has
    /// alpha 1.
    /// </summary>
    public static Color Clear => default;
    public readonly Color Linear => throw null!;
    public readonly Color Gamma => throw null!;
    public static Color Lerp(Color a, Color b, float t) => throw null!;
    public static Color FromHsv(float h, float s, float v) => throw null!;
    public readonly void ToHsv(out float h, out float s, out float v) => throw null!;
    /// <summary>
    /// Reports failure through the bool, so test it before using the out colour.
    /// </summary>
    public static bool TryParseHtml(string text, out Color c) => throw null!;
    public static Color operator +(Color a, Color b) => throw null!;
    /// <summary>
    /// Multiplies two colours, while the next overload scales one by a float.
    /// </summary>
    public static Color operator *(Color a, Color b) => throw null!;
    public static Color operator *(Color a, float s) => throw null!;
    public static bool operator ==(Color a, Color b) => throw null!; public static bool operator !=(Color a, Color b) => throw null!;
    public readonly bool Equals(Color o) => throw null!;
    public override readonly bool Equals(object? o) => throw null!; public override readonly int GetHashCode() => throw null!;
}
