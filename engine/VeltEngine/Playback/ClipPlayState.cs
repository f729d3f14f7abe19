/*
 * Plays a single clip by handing it to the pose mixer. Bind has to run before Sample, as it looks
 * up the channels that the clip moves on a skeleton; until then nothing is sampled.
 */
namespace VeltEngine.Playback;

/// <summary>Plays one clip.</summary>
public sealed class ClipPlayState : PlayState
{
    Skeleton? boundTo;
    int[] channels = [];

    public AnimationClip? Clip
    {
        get;
        set
        {
            // Another clip moves other channels, so the next Bind must not return early.
            if (!ReferenceEquals(value, field))
                boundTo = null;
            field = value;
        }
    }

    /// <summary>Poses of one moment last a frame, so that they have an end, too.</summary>
    const float OneFrame = 1 / 30f;

    public override float Length => Math.Max(Clip?.Length ?? 0, OneFrame);
    public override bool IsLooping => Clip is { IsLooping: true };
    public override bool IsValid => base.IsValid && Clip;

    /// <summary>
    /// Time and speed are missing here because LeaveCopy sets them.
    /// </summary>
    private protected override PlayState? Copy() => new ClipPlayState { Clip = Clip, Key = Key };

    internal override void Bind(Skeleton skeleton)
    {
        if (ReferenceEquals(boundTo, skeleton))
            return;
        boundTo = skeleton;
        channels = Clip is { } clip && clip ? skeleton.ChannelsOf(clip) : [];
        // Made here, where it happens once.
        if (channels.Length > 0)
            _ = Clip!.Sampler;
    }

    internal override void Sample(PoseMixer mixer, float weight, bool isAdditive)
    {
        if (channels.Length == 0 || Clip is not { } clip || !clip)
            return;
        // Added clips get a time wrapped here and no passed time; the others hand both over to the
        // mixer.
        if (isAdditive)
            mixer.AddOver(clip, channels, clip.Wrap(Time), weight);
        else
            mixer.Add(clip, channels, Time, TakePassed(), weight);
    }
}
