/*
 * Float rectangle stored as X, Y, Width and Height, with position, size, centre and extremes
 * offered as settable vectors.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Rect(float x, float y, float width, float height)
{
    /// <summary>
    /// Sizes are not checked, so a negative Width or Height is kept as passed.
    /// </summary>
    public float X = x, Y = y, Width = width, Height = height;
    public Vector2 Position { readonly get => throw null!; set => throw null!; }
    public Vector2 Size { readonly get => throw null!; set => throw null!; }
    public Vector2 Center { readonly get => throw null!; set => throw null!; }
    public Vector2 Min { readonly get => throw null!; set => throw null!; } public Vector2 Max { readonly get => throw null!; set => throw null!; }
    public readonly bool Contains(Vector2 p) => throw null!;
    public readonly bool Overlaps(Rect r) => throw null!;
}
