using MemoryPack;

namespace VeltEngine;

/// <summary>A value over time. Its stored form is the two wrap modes and the keys, in this order.</summary>
[MemoryPackable]
public sealed partial class KeyframeCurve
{
    Keyframe[] keys = [];

    [MemoryPackConstructor]
    KeyframeCurve() { }

    public KeyframeCurve(params Keyframe[] keys) => Keys = keys;

    /// <summary>What the curve does before its first key.</summary>
    public CurveWrap PreWrapMode { get; set; } = CurveWrap.ClampForever;

    /// <summary>What the curve does after its last key.</summary>
    public CurveWrap PostWrapMode { get; set; } = CurveWrap.ClampForever;

    /// <summary>The curve's own array, by time. Assign it again after a change of times.</summary>
    public Keyframe[] Keys
    {
        get => keys;
        set
        {
            keys = value ?? [];
            for (var i = 1; i < keys.Length; i++)
                if (keys[i].Time < keys[i - 1].Time)
                {
                    keys = [.. keys.OrderBy(key => key.Time)];
                    return;
                }
        }
    }

    [MemoryPackIgnore]
    public int Length => keys.Length;

    public Keyframe this[int i] => keys[i];

    public static KeyframeCurve Linear(float t0, float v0, float t1, float v1)
    {
        var slope = t1 == t0 ? 0 : (v1 - v0) / (t1 - t0);
        return new(new Keyframe { Time = t0, Value = v0, OutTangent = slope }, new Keyframe { Time = t1, Value = v1, InTangent = slope });
    }

    public static KeyframeCurve EaseInOut(float t0, float v0, float t1, float v1) =>
        new(new Keyframe { Time = t0, Value = v0 }, new Keyframe { Time = t1, Value = v1 });

    public static KeyframeCurve Constant(float t0, float t1, float v) => EaseInOut(t0, v, t1, v);

    /// <summary>Gives the new key's place, or -1 when there is one at this time already.</summary>
    public int AddKey(Keyframe k)
    {
        var next = FirstAfter(k.Time);
        if (next > 0 && keys[next - 1].Time == k.Time)
            return -1;
        keys = [.. keys.AsSpan(0, next), k, .. keys.AsSpan(next)];
        return next;
    }

    /// <summary>Adds a key that passes on the mean slope of its neighbours.</summary>
    public int AddKey(float time, float value)
    {
        var next = FirstAfter(time);
        float slopes = 0, sides = 0;
        if (next > 0 && time > keys[next - 1].Time)
            Count(keys[next - 1]);
        if (next < keys.Length)
            Count(keys[next]);
        var slope = sides > 0 ? slopes / sides : 0;
        return AddKey(new Keyframe { Time = time, Value = value, InTangent = slope, OutTangent = slope });

        void Count(in Keyframe neighbour)
        {
            slopes += (neighbour.Value - value) / (neighbour.Time - time);
            sides++;
        }
    }

    int FirstAfter(float time)
    {
        int low = 0, high = keys.Length;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (keys[middle].Time <= time)
                low = middle + 1;
            else
                high = middle;
        }
        return low;
    }
}
