/*
 * Holds one placement as position, scale and Euler angles, and builds its matrix.
 */
namespace Orvex.Streaming;

/// <param name="Rot">Degrees.</param>
public readonly record struct StreamingTransform(Vector3 Pos, Vector3 Scale, Vector3 Rot) : IReadFrom
{
    public Matrix4x4 ToMatrix() => Matrix4x4.Trs(Pos, Quaternion.Euler(Rot.X, Rot.Y, Rot.Z), Scale);
}
