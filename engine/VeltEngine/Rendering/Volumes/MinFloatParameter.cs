/*
 * Lifts each value set on a float setting, blended ones included, to at least min.
 */
namespace VeltEngine;

public class MinFloatParameter(float v, float min, bool overridden = false) : FloatParameter(v, overridden)
{
    public float Min => min;
    public override float Value { get => base.Value; set => base.Value = Math.Max(value, min); }
}
