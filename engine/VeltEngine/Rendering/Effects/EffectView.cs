/*
 * Copies a camera's position and axes once, so that writing many corners need not ask its
 * transform again.
 */
namespace VeltEngine;

/// <summary>From where corners are written.</summary>
readonly struct EffectView(Camera camera)
{
    public readonly Vector3 Position = camera.Transform.Position, Right = camera.Transform.Rotation * Vector3.Right,
        Up = camera.Transform.Rotation * Vector3.Up, Forward = camera.Transform.Rotation * Vector3.Forward;
    public readonly bool IsOrthographic = camera.Orthographic;

    /// <summary>
    /// Not normalized: in perspective its length is the distance.
    /// </summary>
    public Vector3 Towards(Vector3 point) => IsOrthographic ? Forward : point - Position;
}
