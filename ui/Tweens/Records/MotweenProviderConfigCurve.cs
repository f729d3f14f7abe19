/*
 * Turns live tween data into a record that can be serialized, or overwrites this record with
 * another one. Both ways make new keyframe objects.
 */
using MemoryPack;

namespace Orvex.ZUi;

partial class MotweenProviderConfigCurve
{
    [MemoryPackConstructor]
    public MotweenProviderConfigCurve() { }

    /// <summary>What a property does now, for the file.</summary>
    public MotweenProviderConfigCurve(ZTweenDataBase dataBase, bool isAnchorPos, bool isLocal, Vector4 from, Vector4 to)
    {
        (EaseType, IngoreForm, IsAnchorPos, IsLocal, From, To) = (dataBase.EaseType, dataBase.ingoreForm_, isAnchorPos, isLocal, from, to);
        Keyframes = [.. dataBase.curve.Keys.Select(static key => new MotweenProviderConfigCurveKeyframe(key))];
    }

    public void Copy(MotweenProviderConfigCurve? other)
    {
        // Null leaves the present values as they are.
        if (other == null)
            return;
        (EaseType, IngoreForm, IsAnchorPos, IsLocal, From, To) = (other.EaseType, other.IngoreForm, other.IsAnchorPos, other.IsLocal, other.From, other.To);
        // Filled apart and assigned last, so the old list stays whole while it is read.
        var keys = new List<MotweenProviderConfigCurveKeyframe>();
        foreach (var key in other.Keyframes ?? [])
        {
            keys.Add(new());
            // A null key changes nothing here, so it leaves a default keyframe at its place.
            keys[^1].Copy(key);
        }
        Keyframes = keys;
    }
}
