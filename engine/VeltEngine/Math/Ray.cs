/*
 * Describes a half line whose direction the constructor scales to length 1.
 */
namespace VeltEngine;

public struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 Origin = origin, Direction = direction.Normalized;

    public readonly Vector3 GetPoint(float distance) => Origin + Direction * distance;
}
