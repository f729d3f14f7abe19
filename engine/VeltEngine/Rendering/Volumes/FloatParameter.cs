/*
 * A number setting that blends linearly: 2 towards 4 at 0.25 gives 2.5.
 */
namespace VeltEngine;

public class FloatParameter(float v, bool overridden = false) : VolumeParameter<float>(v, overridden)
{
    public sealed override void Blend(float from, float to, float t) => Value = from + (to - from) * t;
}
