using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A straight piece of a path.</summary>
/// <param name="startLength">How long the path is up to here.</param>
public readonly struct ZMathLine(Vector3 start, Vector3 end, float startLength)
{
    public Vector3 StartPoint { get; } = start;
    public Vector3 EndPoint { get; } = end;
    public float StartLength { get; } = startLength;
    public float Length { get; } = (end - start).Length;

    public Vector3 GetPoint(float time) => StartPoint + (EndPoint - StartPoint) * Mathf.Clamp01(time);
}
