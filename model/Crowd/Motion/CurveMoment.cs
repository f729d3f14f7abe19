using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Orvex.ZGame;

/// <summary>
/// Reads many curves at one time. Those of a clip mostly have their keys at the same times, so the place between two of them, and how
/// much each number of these counts there, stays for the next curve.
/// </summary>
struct CurveMoment(float time)
{
    readonly float time = time;
    int low = -1;
    float from, to;
    Vector128<float> first, second;

    public float ValueOf(ReadOnlySpan<KeyFrame> keys)
    {
        if (IsBetween(keys))
            return Between(keys[low], keys[low + 1]);
        if (keys.IsEmpty)
            return 0;
        int begin = 0, end = keys.Length - 1;
        if (!(time > keys[begin].time))
            return keys[begin].v;
        if (time > keys[end].time)
            return keys[end].v;
        while (end - begin > 1)
        {
            var middle = (begin + end) / 2;
            if (keys[middle].time < time)
                begin = middle;
            else
                end = middle;
        }
        (low, from, to) = (begin, keys[begin].time, keys[end].time);
        float d = to - from, l = (time - from) / d, l2 = l * l, l3 = l2 * l;
        // As a key is laid out: value, slope before it, slope after it, time.
        first = Vector128.Create(2 * l3 - 3 * l2 + 1, 0, d * (l3 - 2 * l2 + l), 0);
        second = Vector128.Create(3 * l2 - 2 * l3, d * (l3 - l2), 0, 0);
        return Between(keys[begin], keys[end]);
    }

    /// <summary>The same of four curves at once.</summary>
    /// <returns>false when they have to be read one by one</returns>
    public readonly bool TryGet(ReadOnlySpan<KeyFrame> x, ReadOnlySpan<KeyFrame> y, ReadOnlySpan<KeyFrame> z, ReadOnlySpan<KeyFrame> w, out Vector128<float> values)
    {
        values = default;
        if (!Sse3.IsSupported || !IsBetween(x) || !IsBetween(y) || !IsBetween(z) || !IsBetween(w))
            return false;
        values = Sse3.HorizontalAdd(Sse3.HorizontalAdd(Part(x), Part(y)), Sse3.HorizontalAdd(Part(z), Part(w)));
        // Steps have no slope.
        return float.IsFinite(Vector128.Sum(values));
    }

    readonly bool IsBetween(ReadOnlySpan<KeyFrame> keys) => (uint)low < (uint)(keys.Length - 1) && keys[low].time == from && keys[low + 1].time == to;

    readonly Vector128<float> Part(ReadOnlySpan<KeyFrame> keys) =>
        Unsafe.BitCast<KeyFrame, Vector128<float>>(keys[low]) * first + Unsafe.BitCast<KeyFrame, Vector128<float>>(keys[low + 1]) * second;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    readonly float Between(in KeyFrame before, in KeyFrame after)
    {
        var value = Vector128.Sum(Unsafe.BitCast<KeyFrame, Vector128<float>>(before) * first + Unsafe.BitCast<KeyFrame, Vector128<float>>(after) * second);
        // Steps have no slope.
        return float.IsFinite(value) ? value : BlobCurve.EvaluateBezierCurve(before, after, (time - from) / (to - from));
    }
}
