/*
 * Keeps each value set on a whole-number setting, blended ones included, within min and max.
 */
namespace VeltEngine;

public class ClampedIntParameter(int v, int min, int max, bool overridden = false) : IntParameter(v, overridden)
{
    public int Min => min;
    public int Max => max;
    public override int Value { get => base.Value; set => base.Value = Math.Clamp(value, min, max); }
}
