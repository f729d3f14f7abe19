using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>
/// Mixes clips into a pose. Layers come from the top down, each gets what those above it left over; what nobody takes is filled
/// up from the pose of rest.
/// </summary>
sealed class PoseMixer
{
    struct Mix
    {
        public Vector128<float> Sum;
        /// <summary>0 while no clip has moved it.</summary>
        public float Weight;
        public bool IsSettled;
    }

    // Each thread has one, so that it stays in the processor's cache.
    [ThreadStatic] static PoseMixer? own;

    Mix[] layer = [], total = [];
    Skeleton skeleton = null!;
    bool hasRootMotion;
    bool[]? allowed;

    public static PoseMixer Begin(Pose pose)
    {
        var mixer = own ??= new();
        (mixer.skeleton, mixer.hasRootMotion) = (pose.Skeleton, pose is { HasRootMotion: true, Skeleton.BoneCount: > 1 });
        var count = pose.Skeleton.Channels.Length;
        if (mixer.total.Length < count)
            (mixer.layer, mixer.total) = (new Mix[count], new Mix[count]);
        Array.Clear(mixer.layer, 0, count);
        Array.Clear(mixer.total, 0, count);
        return mixer;
    }

    /// <param name="allowed">by bone; null for all</param>
    public void BeginLayer(bool[]? allowed) => this.allowed = allowed;

    /// <param name="targets">the channel that each track moves; -1 for none</param>
    /// <param name="passed">seconds since the last pose</param>
    public void Add(AnimationClip clip, int[] targets, float time, float passed, float weight)
    {
        Add(targets, clip.Sampler.Evaluate(clip.Wrap(time)), weight);
        if (!hasRootMotion || !IsAllowed(SkeletonLayout.RootPosition))
            return;
        var motion = RootMotion.Of(clip, TrackOf(SkeletonLayout.RootPosition), TrackOf(SkeletonLayout.RootRotation), time - passed, time);
        Add(ref layer[SkeletonLayout.RootPosition], Skeleton.Pack(motion.Way), weight, false);
        Add(ref layer[SkeletonLayout.RootRotation], Skeleton.Pack(motion.Turn), weight, true);

        ClipTrack? TrackOf(int channel) => Array.IndexOf(targets, channel) is >= 0 and var i ? clip.Tracks[i] : null;
    }

    // Loops over all channels stay methods of their own: inside of others they run out of registers.
    [MethodImpl(MethodImplOptions.NoInlining)]
    void Add(ReadOnlySpan<int> targets, ReadOnlySpan<Vector128<float>> values, float weight)
    {
        var channels = skeleton.Channels;
        var into = layer.AsSpan();
        var isWhole = allowed == null && !hasRootMotion;
        for (var i = 0; i < targets.Length; i++)
            if (targets[i] is var target and >= 0 && (isWhole || IsOpen(target)))
                Add(ref into[target], values[i], weight, channels[target].IsRotation);
    }

    /// <param name="weight">That of the layer.</param>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void EndLayer(float weight)
    {
        var channels = skeleton.Channels;
        Span<Mix> from = layer, into = total;
        for (var i = 0; i < channels.Length; i++)
        {
            ref var own = ref from[i];
            if (own.Weight == 0)
                continue;
            var share = (1 - into[i].Weight) * weight * Math.Min(own.Weight, 1);
            if (share > 0)
                Add(ref into[i], own.Sum / own.Weight, share, channels[i].IsRotation);
            own = default;
        }
    }

    /// <summary>Adds by how much a clip differs from its pose of reference, once the plain layers have ended. One that is a mere pose differs from that of rest.</summary>
    public void AddOver(AnimationClip clip, int[] targets, float time, float weight)
    {
        var reference = clip.Reference;
        var channels = skeleton.Channels;
        var values = clip.Sampler.Evaluate(time);
        for (var i = 0; i < targets.Length; i++)
            if (IsOpen(targets[i]))
            {
                ref var sum = ref Settle(targets[i]);
                var from = clip.Length > 0 ? reference[i] : skeleton.RestOf(targets[i]);
                sum = channels[targets[i]].IsRotation ? Skeleton.Turn(sum, from, values[i], weight) : sum + (values[i] - from) * weight;
            }
    }

    public bool Moves(int channel) => total[channel].Weight > 0;

    /// <summary>How far the clips move the whole object. The root bone itself stays at rest.</summary>
    public RootMotion? TakeMotion()
    {
        if (!hasRootMotion || !Moves(SkeletonLayout.RootPosition))
            return null;
        ref var way = ref Settle(SkeletonLayout.RootPosition);
        ref var turn = ref Settle(SkeletonLayout.RootRotation);
        var motion = new RootMotion((Vector3)Skeleton.Unpack(way), Skeleton.UnpackRotation(turn));
        (way, turn) = (skeleton.RestOf(SkeletonLayout.RootPosition), skeleton.RestOf(SkeletonLayout.RootRotation));
        return motion;
    }

    /// <summary>The value of a channel, filled up with what is left of its pose of rest.</summary>
    public ref Vector128<float> Settle(int channel)
    {
        ref var own = ref total[channel];
        if (own.IsSettled)
            return ref own.Sum;
        var isRotation = skeleton.Channels[channel].IsRotation;
        if (own.Weight < 1)
            Add(ref own, !IsMotion(channel) ? skeleton.RestOf(channel) : isRotation ? Skeleton.Pack(Quaternion.Identity) : default, 1 - own.Weight, isRotation);
        if (isRotation)
            own.Sum = Skeleton.Normalize(own.Sum);
        own.IsSettled = true;
        return ref own.Sum;
    }

    /// <summary>Whether the values of clips go into a channel.</summary>
    bool IsOpen(int channel) => channel >= 0 && !IsMotion(channel) && IsAllowed(channel);

    // Numbers speak of the whole body, so layers that move a part of it leave them alone.
    bool IsAllowed(int channel) => allowed == null || skeleton.Channels[channel] is { IsNumber: false } own && (own.IsMember || allowed[own.Bone]);

    bool IsMotion(int channel) => hasRootMotion && channel is SkeletonLayout.RootPosition or SkeletonLayout.RootRotation;

    static void Add(ref Mix into, Vector128<float> value, float weight, bool isRotation)
    {
        // A rotation and its negative are one and the same, but would cancel each other out.
        into.Sum += value * (isRotation && Vector128.Dot(into.Sum, value) < 0 ? -weight : weight);
        into.Weight += weight;
    }
}
