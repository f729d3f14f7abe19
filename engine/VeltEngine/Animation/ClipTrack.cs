using MemoryPack;

namespace VeltEngine;

/// <summary>One value of a clip, with a curve for each of its numbers.</summary>
[MemoryPackable]
sealed partial class ClipTrack
{
    /// <summary>Names from below the animated object down to the one that the track moves; empty for itself.</summary>
    [WholeText] public string Path = "";
    public TrackKind Kind;
    [WholeText] public string Component = "", Member = "";
    public CurveKey[][] Curves = [];

    public Vector4 Evaluate(float time)
    {
        var value = Vector4.Zero;
        for (var i = 0; i < Curves.Length; i++)
            value[i] = Evaluate(Curves[i], time);
        return value;
    }

    static float Evaluate(ReadOnlySpan<CurveKey> keys, float time)
    {
        if (keys.IsEmpty)
            return 0;
        if (time <= keys[0].Time)
            return keys[0].Value;
        int low = 0, high = keys.Length - 1;
        if (time >= keys[high].Time)
            return keys[high].Value;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (keys[middle].Time <= time)
                low = middle;
            else
                high = middle;
        }
        ref readonly var a = ref keys[low];
        ref readonly var b = ref keys[high];
        var span = b.Time - a.Time;
        return KeyframeCurve.Between(a.Value, a.OutTangent, b.Value, b.InTangent, span, (time - a.Time) / span);
    }
}
