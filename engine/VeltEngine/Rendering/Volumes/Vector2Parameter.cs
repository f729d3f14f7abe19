/*
 * A setting of two numbers, each blended linearly towards the target's.
 */
namespace VeltEngine;

public class Vector2Parameter(Vector2 v, bool overridden = false) : VolumeParameter<Vector2>(v, overridden)
{
    public override void Blend(Vector2 from, Vector2 to, float t) => Value = Vector2.Lerp(from, to, t);
}
