/*
 * Stores a rectangle as its lower corner and size, and derives the centre and upper corner from
 * them on every read. Setting the position or centre moves it, while setting a corner resizes it.
 * Negative sizes are not corrected.
 */
namespace VeltEngine;

public struct Rect(float x, float y, float width, float height) : IEquatable<Rect>
{
    public float X = x, Y = y, Width = width, Height = height;

    public Vector2 Position { readonly get => new(X, Y); set => (X, Y) = (value.X, value.Y); }
    public Vector2 Size { readonly get => new(Width, Height); set => (Width, Height) = (value.X, value.Y); }
    /// <summary>
    /// The setter keeps the size: with width 4, a centre x of 10 puts X at 8.
    /// </summary>
    public Vector2 Center { readonly get => new(X + Width / 2, Y + Height / 2); set => (X, Y) = (value.X - Width / 2, value.Y - Height / 2); }

    /// <summary>Moves this corner; the other stays.</summary>
    public Vector2 Min { readonly get => new(X, Y); set => (X, Y, Width, Height) = (value.X, value.Y, X + Width - value.X, Y + Height - value.Y); }

    /// <inheritdoc cref="Min"/>
    public Vector2 Max { readonly get => new(X + Width, Y + Height); set => (Width, Height) = (value.X - X, value.Y - Y); }

    /// <summary>The lower edges belong to the rectangle, the upper ones do not.</summary>
    public readonly bool Contains(Vector2 p) => p.X >= X && p.X < X + Width && p.Y >= Y && p.Y < Y + Height;
    /// <summary>
    /// Strict comparisons mean that touching edges do not overlap: spans 0 to 2 and 2 to 3 fail at
    /// 2 &lt; 2.
    /// </summary>
    public readonly bool Overlaps(Rect r) => r.X < X + Width && r.X + r.Width > X && r.Y < Y + Height && r.Y + r.Height > Y;

    /// <summary>
    /// Exact, unlike == on the vector types.
    /// </summary>
    public static bool operator ==(Rect a, Rect b) => a.Equals(b);
    public static bool operator !=(Rect a, Rect b) => !a.Equals(b);

    public readonly bool Equals(Rect o) => X.Equals(o.X) && Y.Equals(o.Y) && Width.Equals(o.Width) && Height.Equals(o.Height);
    public override readonly bool Equals(object? o) => o is Rect r && Equals(r);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Width, Height);
    public override readonly string ToString() => $"({X}, {Y}, {Width}, {Height})";
}
