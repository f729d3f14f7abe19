/*
 * A setting of three numbers, each blended linearly towards the target's.
 */
namespace VeltEngine;

public class Vector3Parameter(Vector3 v, bool overridden = false) : VolumeParameter<Vector3>(v, overridden)
{
    public override void Blend(Vector3 from, Vector3 to, float t) => Value = Vector3.Lerp(from, to, t);
}
