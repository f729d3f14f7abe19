namespace VeltEngine;

/// <summary>
/// Mixes clips into the pose of one skeleton. Layers come from the top down, each gets what those above it left over; what
/// nobody takes is filled up from the pose of rest. Only what some clip moves is written.
/// </summary>
sealed class Pose(Skeleton skeleton)
{
    struct Channel
    {
        public Vector4 Sum;
        public float Weight;
        public bool IsUsed;
        /// <summary>No clip moves it any more; it goes back to rest once.</summary>
        public bool IsReleased;
    }

    Channel[] layer = [], total = [];
    readonly List<int> inLayer = [], inTotal = [], written = [];
    bool[]? allowed;

    public void BeginLayer(BodyMask? mask) => allowed = skeleton.Allowed(mask);

    public void Add(AnimationClip clip, float time, float weight)
    {
        var channels = skeleton.ChannelsOf(clip);
        Reserve();
        for (var i = 0; i < channels.Length; i++)
        {
            var channel = channels[i];
            if (!IsAllowed(channel))
                continue;
            Accumulate(ref Use(layer, inLayer, channel), clip.Tracks[i].Evaluate(time), weight, skeleton.IsRotation(channel));
        }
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
                Accumulate(ref into, own.Sum * (1 / own.Weight), share, skeleton.IsRotation(channel));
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
    public void AddOver(AnimationClip clip, float time, float weight)
    {
        var channels = skeleton.ChannelsOf(clip);
        Reserve();
        for (var i = 0; i < channels.Length; i++)
        {
            var channel = channels[i];
            if (!IsAllowed(channel))
                continue;
            if (!total[channel].IsUsed)
            {
                Use(total, inTotal, channel);
                Settle(channel);
            }
            total[channel].IsReleased = false;
            ref var sum = ref total[channel].Sum;
            var (now, reference) = (clip.Tracks[i].Evaluate(time), clip.Tracks[i].Evaluate(clip.ReferenceTime));
            sum = skeleton.IsRotation(channel)
                ? Skeleton.Pack(Skeleton.Unpack(sum) * Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(Skeleton.Unpack(reference)) * Skeleton.Unpack(now), weight))
                : sum + (now - reference) * weight;
        }
    }

    public void Write()
    {
        foreach (var channel in inTotal)
        {
            skeleton.Write(channel, total[channel].Sum);
            if (!total[channel].IsReleased)
                written.Add(channel);
            total[channel] = default;
        }
        inTotal.Clear();
    }

    void Settle(int channel)
    {
        ref var own = ref total[channel];
        var isRotation = skeleton.IsRotation(channel);
        if (own.Weight < 1)
            Accumulate(ref own, skeleton.RestOf(channel), 1 - own.Weight, isRotation);
        if (isRotation)
            own.Sum = Skeleton.Pack(Quaternion.Normalize(Skeleton.Unpack(own.Sum)));
        own.Weight = 1;
    }

    bool IsAllowed(int channel) => channel >= 0 && (allowed == null || Skeleton.BoneOf(channel) is var bone && (bone >= allowed.Length || allowed[bone]));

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

    static void Accumulate(ref Channel into, Vector4 value, float weight, bool isRotation)
    {
        // A rotation and its negative are one and the same, but would cancel each other out.
        if (isRotation && Vector4.Dot(into.Sum, value) < 0)
            weight = -weight;
        into.Sum += value * weight;
        into.Weight += MathF.Abs(weight);
    }

    void Reserve()
    {
        if (total.Length >= skeleton.ChannelCount)
            return;
        Array.Resize(ref total, skeleton.ChannelCount);
        Array.Resize(ref layer, skeleton.ChannelCount);
    }
}
