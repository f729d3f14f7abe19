/*
 * Keeps time, value and both tangents of one curve key in a form that can be serialized.
 */
using MemoryPack;

namespace Orvex.ZUi;

partial class MotweenProviderConfigCurveKeyframe
{
    [MemoryPackConstructor]
    public MotweenProviderConfigCurveKeyframe() { }

    public MotweenProviderConfigCurveKeyframe(Keyframe key) => (Time, Value, InTangent, OutTangent) = (key.Time, key.Value, key.InTangent, key.OutTangent);

    public void Copy(MotweenProviderConfigCurveKeyframe? other)
    {
        // Null leaves the four values untouched.
        if (other != null)
            (Time, Value, InTangent, OutTangent) = (other.Time, other.Value, other.InTangent, other.OutTangent);
    }
}
