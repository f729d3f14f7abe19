/*
 * A setting of four numbers, each blended linearly towards the target's.
 */
namespace VeltEngine;

public class Vector4Parameter(Vector4 v, bool overridden = false) : VolumeParameter<Vector4>(v, overridden)
{
    public override void Blend(Vector4 from, Vector4 to, float t) => Value = Vector4.Lerp(from, to, t);
}
