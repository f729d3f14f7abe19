using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A point of a path, with the segment that leads from it to the next.</summary>
public abstract class ZPathWayPointBase : TreeData
{
    public const int SampleCount = 100;

    public Vector3 Position { get; set; }

    /// <summary>The handle of the curve that arrives here, relative to the point.</summary>
    public Vector3 InTangent { get; set; }

    /// <summary>The handle of the curve that leaves here, relative to the point.</summary>
    public Vector3 OutTangent { get; set; }

    public float LengthToNextPoint { get; set; }

    /// <summary>The lengths of the segment's hundredths; without them it counts as even.</summary>
    public float[]? SampleInterval { get; set; }

    public Vector3 InTangentPos
    {
        get => Position + InTangent;
        set => InTangent = value - Position;
    }

    public Vector3 OutTangentPos
    {
        get => Position + OutTangent;
        set => OutTangent = value - Position;
    }

    /// <summary>How long a part of the segment is.</summary>
    public float GetLengthByDeltaT(float startT, float deltaT)
    {
        if (SampleInterval is not { Length: SampleCount } samples)
            return Mathf.Clamp01(deltaT) * LengthToNextPoint;
        float start = Mathf.Clamp01(startT), end = Mathf.Clamp01(start + Mathf.Clamp01(deltaT));
        if (Mathf.Approximately(end, start))
            return 0;
        if (Mathf.Approximately(start, 0) && Mathf.Approximately(end, 1))
            return LengthToNextPoint;
        var (first, firstPart) = Split(start);
        var (last, lastPart) = Split(end);
        if (first == last)
            return (lastPart - firstPart) * samples[first];
        var length = (1 - firstPart) * samples[first];
        for (var i = first + 1; i < last; i++)
            length += samples[i];
        return last < SampleCount ? length + lastPart * samples[last] : length;

        static (int, float) Split(float t)
        {
            var place = t * SampleCount;
            var whole = MathF.Floor(place);
            return ((int)whole, place - whole);
        }
    }

    public float GetLengthByT(float t) => GetLengthByDeltaT(0, t);

    public float GetLengthByT(float curT, float nextT) => GetLengthByDeltaT(curT, Mathf.Clamp01(nextT - curT));

    /// <returns>false if the length reaches beyond the segment, by the rest</returns>
    public bool GetTByLength(float length, float startT, out float endT, out float restLength)
    {
        restLength = 0;
        if (SampleInterval is not { Length: SampleCount } samples)
        {
            var left = (1 - startT) * LengthToNextPoint;
            if (left > length)
            {
                endT = startT + length / LengthToNextPoint;
                return true;
            }
            length -= left;
        }
        else
        {
            var start = Mathf.Clamp01(startT) * SampleCount;
            var i = (int)start;
            for (var passed = start - i; i < SampleCount; i++, passed = 0)
            {
                var part = (1 - passed) * samples[i];
                if (part > length)
                {
                    endT = (i + 1 - (part - length) / samples[i]) / SampleCount;
                    return true;
                }
                length -= part;
            }
        }
        endT = 1;
        restLength = length;
        return false;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        Position = InTangent = OutTangent = Vector3.Zero;
        LengthToNextPoint = 0;
        SampleInterval = null;
    }
}
