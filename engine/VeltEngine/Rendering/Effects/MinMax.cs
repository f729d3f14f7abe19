namespace VeltEngine;

/// <summary>A range from which each particle takes its own value.</summary>
public readonly record struct MinMax(float Min, float Max)
{
    public static implicit operator MinMax(float value) => new(value, value);
    internal static MinMax Of(Vector2 stored) => new(stored.X, stored.Y);
    internal Vector2 Stored => new(Min, Max);
}
