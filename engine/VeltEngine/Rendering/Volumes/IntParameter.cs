/*
 * A whole-number setting whose blend is rounded, halves to even: 2.5 gives 2.
 */
namespace VeltEngine;

public class IntParameter(int v, bool overridden = false) : VolumeParameter<int>(v, overridden)
{
    public sealed override void Blend(int from, int to, float t) => Value = (int)MathF.Round(from + (to - from) * t);
}
