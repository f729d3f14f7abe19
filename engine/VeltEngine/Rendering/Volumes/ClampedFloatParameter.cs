/*
 * Keeps each value that is set on a float setting, blended ones included, within min and max.
 */
namespace VeltEngine;

public class ClampedFloatParameter(float v, float min, float max, bool overridden = false) : FloatParameter(v, overridden)
{
    public float Min => min;
    public float Max => max;
    public override float Value { get => base.Value; set => base.Value = Math.Clamp(value, min, max); }
}
