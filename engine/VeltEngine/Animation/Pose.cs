using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>
/// Mixes clips into the pose of one skeleton. Layers come from the top down, each gets what those above it left over; what
/// nobody takes is filled up from the pose of rest. Only what some clip moves is written.
/// </summary>
sealed class Pose(Skeleton skeleton)
{
    struct Channel
    {
        public Vector128<float> Sum;
        public float Weight;
        public bool IsUsed;
        /// <summary>No clip moves it any more; it goes back to rest once.</summary>
        public bool IsReleased;
    }

    Channel[] layer = [], total = [];
    readonly List<int> inLayer = [], inTotal = [], written = [];
    bool[]? allowed;

    public Skeleton Skeleton => skeleton;

    /// <summary>The root bone stays at rest, and its channels hold by how much the clips would have moved it since the last pose.</summary>
    public bool HasRootMotion { get; set; }

    /// <param name="allowed">by bone; null for all</param>
    public void BeginLayer(bool[]? allowed) => this.allowed = allowed;

    /// <param name="passed">seconds since the last pose</param>
    public void Add(AnimationClip clip, int[] channels, float time, float passed, float weight)
    {
        Reserve();
        var (samplers, now) = (clip.Samplers, clip.Wrap(time));
        for (var i = 0; i < channels.Length; i++)
        {
            var channel = channels[i];
            if (IsAllowed(channel) && !IsMotion(channel))
                Accumulate(ref Use(layer, inLayer, channel), samplers[i].Evaluate(now), weight, skeleton.IsRotation(channel));
        }
        if (!HasRootMotion || !IsAllowed(Skeleton.RootPosition))
            return;
        var motion = RootMotion.Of(clip, SamplerOf(Skeleton.RootPosition), SamplerOf(Skeleton.RootRotation), time - passed, time);
        Accumulate(ref Use(layer, inLayer, Skeleton.RootPosition), Skeleton.Pack(motion.Way), weight, false);
        Accumulate(ref Use(layer, inLayer, Skeleton.RootRotation), Skeleton.Pack(motion.Turn), weight, true);

        TrackSampler? SamplerOf(int channel) => Array.IndexOf(channels, channel) is >= 0 and var i ? samplers[i] : null;
    }

    /// <param name="weight">That of the layer.</param>
    public void EndLayer(float weight)
    {
        foreach (var channel in inLayer)
        {
            ref var own = ref layer[channel];
            ref var into = ref Use(total, inTotal, channel);
            var share = (1 - into.Weight) * weight * Math.Min(own.Weight, 1);
            if (share > 0)
                Accumulate(ref into, own.Sum / own.Weight, share, skeleton.IsRotation(channel));
            own = default;
        }
        inLayer.Clear();
    }

    /// <summary>Ends the plain layers. Additive ones come after it.</summary>
    public void Settle()
    {
        foreach (var channel in written)
            if (!total[channel].IsUsed)
                Use(total, inTotal, channel).IsReleased = true;
        written.Clear();
        foreach (var channel in inTotal)
            Settle(channel);
    }

    /// <summary>Adds by how much a clip differs from its pose of reference.</summary>
    public void AddOver(AnimationClip clip, int[] channels, float time, float weight)
    {
        Reserve();
        var (samplers, reference) = (clip.Samplers, clip.Reference);
        for (var i = 0; i < channels.Length; i++)
        {
            var channel = channels[i];
            if (!IsAllowed(channel) || IsMotion(channel))
                continue;
            if (!total[channel].IsUsed)
            {
                Use(total, inTotal, channel);
                Settle(channel);
            }
            total[channel].IsReleased = false;
            ref var sum = ref total[channel].Sum;
            var now = samplers[i].Evaluate(time);
            sum = skeleton.IsRotation(channel) ? Skeleton.Turn(sum, reference[i], now, weight) : sum + (now - reference[i]) * weight;
        }
    }

    public void Write()
    {
        if (HasRootMotion && total.Length > Skeleton.RootRotation && total[Skeleton.RootPosition].IsUsed)
            MoveRoot();
        foreach (var channel in inTotal)
        {
            skeleton.Write(channel, total[channel].Sum);
            if (!total[channel].IsReleased)
                written.Add(channel);
            total[channel] = default;
        }
        inTotal.Clear();
    }

    void MoveRoot()
    {
        ref var way = ref total[Skeleton.RootPosition];
        ref var turn = ref total[Skeleton.RootRotation];
        skeleton.Move(new((Vector3)Skeleton.Unpack(way.Sum), Skeleton.UnpackRotation(turn.Sum)));
        (way.Sum, turn.Sum) = (skeleton.RestOf(Skeleton.RootPosition), skeleton.RestOf(Skeleton.RootRotation));
    }

    void Settle(int channel)
    {
        ref var own = ref total[channel];
        var isRotation = skeleton.IsRotation(channel);
        if (own.Weight < 1)
            Accumulate(ref own, !IsMotion(channel) ? skeleton.RestOf(channel) : isRotation ? Skeleton.Pack(Quaternion.Identity) : default, 1 - own.Weight, isRotation);
        if (isRotation)
            own.Sum = Skeleton.Normalize(own.Sum);
        own.Weight = 1;
    }

    // Numbers speak of the whole body, so layers that move a part of it leave them alone.
    bool IsAllowed(int channel) => channel >= 0 && (allowed == null || (Skeleton.BoneOf(channel) is var bone && bone < allowed.Length ? allowed[bone] : !skeleton.IsNumber(channel)));

    bool IsMotion(int channel) => HasRootMotion && channel is Skeleton.RootPosition or Skeleton.RootRotation;

    static ref Channel Use(Channel[] channels, List<int> used, int channel)
    {
        ref var found = ref channels[channel];
        if (!found.IsUsed)
        {
            found.IsUsed = true;
            used.Add(channel);
        }
        return ref found;
    }

    static void Accumulate(ref Channel into, Vector128<float> value, float weight, bool isRotation)
    {
        // A rotation and its negative are one and the same, but would cancel each other out.
        into.Sum += value * (isRotation && Vector128.Dot(into.Sum, value) < 0 ? -weight : weight);
        into.Weight += weight;
    }

    void Reserve()
    {
        if (total.Length >= skeleton.ChannelCount)
            return;
        Array.Resize(ref total, skeleton.ChannelCount);
        Array.Resize(ref layer, skeleton.ChannelCount);
    }
}
