/*
 * Represents a four-component float vector that starts at zero by default and converts implicitly
 * to and from Vector3 and Color. Arithmetic operators return new values, while the public fields
 * and the indexer setter change a vector in place.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Vector4(float x, float y, float z = 0, float w = 0) : IEquatable<Vector4>
{
    /// <summary>
    /// These initialisers run only through the constructor with parameters. new Vector4(1, 2) gives
    /// (1, 2, 0, 0), while default skips them and leaves four zeros, which is what Zero returns.
    /// </summary>
    public float X = x, Y = y, Z = z, W = w;
    public float this[int i] { readonly get => throw null!; set => throw null!; }
    public static Vector4 Zero => default;
    public static Vector4 One => new(1, 1, 1, 1);
    public static float Dot(Vector4 a, Vector4 b) => throw null!;
    public static Vector4 Lerp(Vector4 a, Vector4 b, float t) => throw null!;
    public static Vector4 operator +(Vector4 a, Vector4 b) => throw null!;
    public static Vector4 operator -(Vector4 a, Vector4 b) => throw null!;
    public static Vector4 operator *(Vector4 a, float s) => throw null!;
    public static Vector4 operator /(Vector4 a, float s) => throw null!;
    public static bool operator ==(Vector4 a, Vector4 b) => throw null!; public static bool operator !=(Vector4 a, Vector4 b) => throw null!;
    public readonly bool Equals(Vector4 o) => throw null!;
    public override readonly bool Equals(object? o) => throw null!; public override readonly int GetHashCode() => throw null!;
    /// <summary>
    /// Both directions are implicit, so an assignment or argument can change type with no cast to
    /// show it in the source.
    /// </summary>
    public static implicit operator Vector4(Vector3 v) => throw null!; public static implicit operator Vector3(Vector4 v) => throw null!;
    public static implicit operator Vector4(Color c) => throw null!; public static implicit operator Color(Vector4 v) => throw null!;
}
