namespace Halvor.Rendering;

/// <summary>A square across the sun's light, from its lower left corner.</summary>
readonly record struct ShadowSquare(float X, float Y, float Side)
{
    public Vector2 Center => new(X + Side / 2, Y + Side / 2);

    /// <summary>One of its quarters: the lower two from left to right, then the upper two back.</summary>
    public ShadowSquare Quarter(int i) => new(X + (i is 1 or 2 ? Side / 2 : 0), Y + (i >= 2 ? Side / 2 : 0), Side / 2);

    public ERect Rect => new(X, Y, Side, Side);
}
