using VeltEngine;

namespace Orvex;

/// <summary>A turned rectangle on the ground that is of another kind than the maps say, for as long as a thing stands there.</summary>
public readonly struct DynamicAreaData
{
    readonly Vector2 center, half, reach;
    readonly float cos, sin;

    /// <param name="rect">Before it is turned about its centre; its y is world z.</param>
    /// <param name="rot">In degrees.</param>
    public DynamicAreaData(Rect rect, float rot, int attIndex)
    {
        (center, half, AttIndex) = (rect.Center, rect.Size * 0.5f, attIndex);
        (sin, cos) = MathF.SinCos(rot * Mathf.Deg2Rad);
        reach = new(MathF.Abs(half.X * cos) + MathF.Abs(half.Y * sin), MathF.Abs(half.X * sin) + MathF.Abs(half.Y * cos));
    }

    public int AttIndex { get; }

    /// <summary>Its far edges belong to the next one.</summary>
    public bool TestInRange(float x, float z)
    {
        var (dx, dz) = (x - center.X, z - center.Y);
        return dx < reach.X && dz < reach.Y && MathF.Abs(dx * cos - dz * sin) <= half.X && MathF.Abs(dx * sin + dz * cos) <= half.Y;
    }
}
