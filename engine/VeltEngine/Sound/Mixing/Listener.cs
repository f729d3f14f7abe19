using VeltEngine;

namespace Sonvex;

/// <summary>Where the player hears from, and how loud something is there. What is nowhere is not heard.</summary>
struct Listener
{
    /// <summary>Up to here a sound is at its full strength, and comes more and more from straight ahead.</summary>
    const float Near = 1;

    /// <summary>What the far ear misses of a sound from the side.</summary>
    const float Width = 0.85f;

    public Vector3 Position, Right;

    public readonly float Strength(Vector3 from, float range)
    {
        var distance = Vector3.Distance(from, Position);
        var rest = 1 - Math.Clamp((distance - Near) / Math.Max(range - Near, 0.01f), 0, 1);
        return float.IsNaN(rest) ? 0 : rest * rest;
    }

    public readonly (float Left, float Right) Ears(Vector3 from)
    {
        var way = from - Position;
        var side = Vector3.Dot(way, Right) / Math.Max(way.Length, Near) * Width;
        // Echo and limiter would never get rid of it.
        if (!float.IsFinite(side))
            return (0, 0);
        var (right, left) = MathF.SinCos((side + 1) * MathF.PI / 4);
        return (left, right);
    }
}
