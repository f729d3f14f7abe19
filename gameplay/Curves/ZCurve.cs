/*
 * Holds the keyframes of an authored motion and counts who uses them. Load finds the file and Read
 * parses it; after that the derived classes evaluate single components and combine them. Retain
 * and Release only count, and the cache that hands curves out looks at IsRemovable to decide when
 * one may go. OnRecycle empties the object for its next address.
 */
using DAraz;
using DAraz.Pool;
using VeltEngine;
using ZMemory;
using ZResource;

namespace Orvex.ZGame;

/// <summary>An authored motion: one keyframed curve for each number it yields. All users of one file share the object.</summary>
public abstract class ZCurve : IObjPooled
{
    const int KeySize = 6 * sizeof(float);

    readonly KeyframeCurve[] curves_;
    int refCount_;

    protected ZCurve(int components)
    {
        curves_ = new KeyframeCurve[components];
        for (var i = 0; i < components; i++)
            curves_[i] = new();
    }

    public string Addr { get; private set; } = "";

    /// <summary>How long the motion takes, in seconds.</summary>
    public float Length { get; private set; }

    public bool IsRemovable => refCount_ == 0;

    /// <summary>
    /// The flag silences only a missing file; a damaged one is logged either way.
    /// </summary>
    public bool Load(string addr, bool ignoreNonExist)
    {
        if (!ZResLoader.Instance.ExistFile(ENativeFileType.Bytes, addr))
        {
            if (!ignoreNonExist)
                ZDebug.LogError("cannot find curve, addr={0}", addr);
            return false;
        }
        Addr = addr;
        try
        {
            // A null result is thrown too, so it shares the catch below with a truncated file.
            using var file = ZResLoader.Instance.ReadToMemory(addr) ?? throw new EndOfStreamException();
            Read(file.Memory.Span);
            return true;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"cannot read curve, addr={addr}: {e.Message}");
            return false;
        }
    }

    /// <summary>A file holds the length and then, for each component, the number of its keys and the keys.</summary>
    internal void Read(ReadOnlySpan<byte> file)
    {
        var reader = new SpanReader(file);
        Length = reader.ReadFloat();
        // The file does not say how many components it has; the derived class fixes that.
        foreach (var curve in curves_)
        {
            var count = reader.ReadUShort();
            // Checked before the array is made: a count of 2 needs 48 bytes. A count of 0 is valid
            // and leaves the curve without keys.
            if (reader.Length - reader.Position < count * KeySize)
                throw new EndOfStreamException();
            var keys = new Keyframe[count];
            foreach (ref var key in keys.AsSpan())
                key = new()
                {
                    Time = reader.ReadFloat(), Value = reader.ReadFloat(), InTangent = reader.ReadFloat(), OutTangent = reader.ReadFloat(),
                    InWeight = reader.ReadFloat(), OutWeight = reader.ReadFloat(), Weighted = CurveWeights.Both,
                };
            curve.Keys = keys;
        }
    }

    public void Retain() => refCount_++;

    public void Release()
    {
        // The count never drops below 0; one Release too many is logged instead.
        if (refCount_ > 0)
            refCount_--;
        else
            ZDebug.LogError("RefCount error, addr={0}", Addr);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        foreach (var curve in curves_)
            curve.Keys = [];
        Addr = "";
        Length = 0;
        refCount_ = 0;
    }

    public abstract void Recycle();

    protected float Evaluate(int component, float time) => curves_[component].Evaluate(time);

    /// <summary>The motion rests before its start and after its end.</summary>
    protected float ClampTime(float time) => Math.Clamp(time, 0, MathF.Max(Length, 0));

    /// <summary>
    /// Takes the keys to be in order of time, so the last one marks the end; without keys it is 0.
    /// </summary>
    protected float EndOf(int component) => curves_[component] is { Length: > 0 } curve ? curve[curve.Length - 1].Time : 0;
}
