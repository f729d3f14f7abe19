using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>
/// A clip as it is read fastest: the numbers of all bones that have their keys at the same times stand side by side, so that few
/// instructions bring all of them to a moment. It is made when the clip first plays, and lives as long as the blob.
/// </summary>
sealed class ClipRows
{
    /// <summary>What the clip does to a bone: places among what <see cref="Read"/> gives, below 0 for nothing.</summary>
    public readonly record struct Track(Hash128 Bone, int Position, int Rotation, int Scale);

    /// <summary>A polynomial for each number and each time between two keys.</summary>
    sealed record Grid(float[] Times)
    {
        public readonly List<(int Bone, BindingType Part)> Lanes = [];
        public float[] Terms = [];
        public int Width => Lanes.Count * Numbers + Step - 1 & -Step;
    }

    const int Numbers = 4, Step = 8, TermCount = 4;

    static readonly ConcurrentDictionary<nint, ClipRows?> all = [];

    readonly List<Grid> grids = [];
    readonly Track[] tracks;

    /// <summary>In the order in which rigs have their bones.</summary>
    public ReadOnlySpan<Track> Tracks => tracks;

    /// <summary>How many numbers <see cref="Read"/> gives.</summary>
    public int Width { get; }

    /// <returns>null for clips that are read curve by curve</returns>
    public static ClipRows? Of(ref AnimationClipBlob clip) =>
        all.TryGetValue(AddressOf(ref clip), out var known) ? known : all.GetOrAdd(AddressOf(ref clip), CanHave(ref clip) ? new ClipRows(ref clip) : null);

    /// <summary>Before the memory of a clip is freed.</summary>
    public static void Drop(BlobRef<AnimationClipBlob> clip) => all.TryRemove(clip.Address, out _);

    ClipRows(ref AnimationClipBlob clip)
    {
        var bones = clip.bones.AsSpan();
        var order = new int[bones.Length];
        var hashes = new Hash128[bones.Length];
        for (var i = 0; i < order.Length; i++)
            (order[i], hashes[i]) = (i, bones[i].hash);
        Array.Sort(hashes, order);
        foreach (var i in order)
            foreach (var part in (ReadOnlySpan<BindingType>)[BindingType.Translation, BindingType.Quaternion, BindingType.Scale])
                if (TimesOf(ref bones[i], part) is { } times)
                    GridOf(times).Lanes.Add((i, part));
        tracks = Array.ConvertAll(hashes, hash => new Track(hash, -1, -1, -1));
        foreach (var grid in grids)
        {
            grid.Terms = new float[Math.Max(grid.Times.Length, 1) * TermCount * grid.Width];
            for (var lane = 0; lane < grid.Lanes.Count; lane++)
            {
                var (bone, part) = grid.Lanes[lane];
                ref var track = ref tracks[Array.IndexOf(order, bone)];
                var place = Width + lane * Numbers;
                track = part switch
                {
                    BindingType.Translation => track with { Position = place },
                    BindingType.Scale => track with { Scale = place },
                    _ => track with { Rotation = place },
                };
                Fill(grid, lane * Numbers, ref bones[bone], part);
            }
            Width += grid.Width;
        }
    }

    /// <param name="at">where the bone before it in the rig was found, and then this one</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Find(Hash128 bone, ref int at)
    {
        // Most clips move all bones.
        while ((uint)at < (uint)tracks.Length)
        {
            if (tracks[at].Bone == bone)
                return true;
            if (tracks[at].Bone.CompareTo(bone) > 0)
                return false;
            at++;
        }
        return false;
    }

    /// <param name="into">has room for <see cref="Width"/></param>
    public void Read(float seconds, Span<float> into)
    {
        foreach (var grid in grids)
        {
            var (times, width) = (grid.Times, grid.Width);
            int low = 0, high = times.Length;
            while (high - low > 1)
            {
                var middle = (low + high) / 2;
                (low, high) = times[middle] <= seconds ? (middle, high) : (low, middle);
            }
            var share = Vector256.Create(low + 1 < times.Length ? Math.Clamp((seconds - times[low]) / (times[low + 1] - times[low]), 0, 1) : 0);
            var terms = grid.Terms.AsSpan(low * TermCount * width, TermCount * width);
            ref var from = ref MemoryMarshal.GetReference(terms);
            ref var to = ref MemoryMarshal.GetReference(into[..width]);
            for (var i = 0; i < width; i += Step)
            {
                var sum = Vector256.LoadUnsafe(ref from, (nuint)i);
                for (var term = 1; term < TermCount; term++)
                    sum = Vector256.MultiplyAddEstimate(sum, share, Vector256.LoadUnsafe(ref from, (nuint)(term * width + i)));
                sum.StoreUnsafe(ref to, (nuint)i);
            }
            into = into[width..];
        }
    }

    /// <summary>Muscles, angles, and curves of one bone with keys at different times are rare.</summary>
    static bool CanHave(ref AnimationClipBlob clip)
    {
        if (clip.loopPoseBlend)
            return false;
        foreach (ref var bone in clip.bones.AsSpan())
        {
            if (bone.isHumanMuscleClip)
                return false;
            foreach (ref var curve in bone.animationCurves.AsSpan())
            {
                if (curve.bindingType is not (BindingType.Translation or BindingType.Quaternion or BindingType.Scale) || curve.keyFrames.Length == 0)
                    return false;
                if (curve.keyFrames.Length > 1 && !AreAt(curve.keyFrames.AsSpan(), TimesOf(ref bone, curve.bindingType)))
                    return false;
            }
        }
        return true;
    }

    /// <summary>Numbers that never change have one key, at any time.</summary>
    static float[]? TimesOf(ref BoneClipBlob bone, BindingType part)
    {
        float[]? times = null;
        foreach (ref var curve in bone.animationCurves.AsSpan())
            if (curve.bindingType == part && curve.keyFrames.Length is var count && count > (times?.Length ?? 0))
            {
                times = new float[count > 1 ? count : 1];
                for (var k = 0; count > 1 && k < count; k++)
                    times[k] = curve.keyFrames[k].time;
            }
        return times;
    }

    static bool AreAt(ReadOnlySpan<KeyFrame> keys, ReadOnlySpan<float> times)
    {
        for (var k = 0; k < keys.Length; k++)
            if (keys.Length != times.Length || keys[k].time != times[k])
                return false;
        return true;
    }

    Grid GridOf(float[] times)
    {
        var grid = grids.Find(grid => grid.Times.AsSpan().SequenceEqual(times));
        if (grid == null)
            grids.Add(grid = new(times));
        return grid;
    }

    static void Fill(Grid grid, int place, ref BoneClipBlob bone, BindingType part)
    {
        var width = grid.Width;
        for (var k = 0; k < grid.Times.Length; k++)
        {
            var last = grid.Terms.AsSpan(((k + 1) * TermCount - 1) * width + place, Numbers);
            // What a clip leaves out is as in a bone at rest.
            if (part == BindingType.Scale)
                last.Fill(1);
            else if (part == BindingType.Quaternion)
                last[^1] = 1;
            foreach (ref var curve in bone.animationCurves.AsSpan())
            {
                if (curve.bindingType != part)
                    continue;
                var keys = curve.keyFrames.AsSpan();
                var at = k * TermCount * width + place + curve.channelIndex;
                ref readonly var key = ref keys[Math.Min(k, keys.Length - 1)];
                grid.Terms[at + 3 * width] = key.v;
                if (k + 1 >= keys.Length)
                    continue;
                ref readonly var next = ref keys[k + 1];
                var (span, way) = (next.time - key.time, next.v - key.v);
                var (leaving, coming) = (key.outTan * span, next.inTan * span);
                // Steps have no slope.
                if (!float.IsFinite(leaving) || !float.IsFinite(coming))
                    continue;
                grid.Terms[at] = leaving + coming - 2 * way;
                grid.Terms[at + width] = 3 * way - 2 * leaving - coming;
                grid.Terms[at + 2 * width] = leaving;
            }
        }
    }

    static unsafe nint AddressOf(ref AnimationClipBlob clip) => (nint)Unsafe.AsPointer(ref clip);
}
