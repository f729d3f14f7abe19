using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Clips that take the body along have a track for that, beside those of its bones.</summary>
static class BodySteps
{
    /// <summary>Words that take the place of the last two of a bone's own.</summary>
    const ulong Mark = 0xF00D_0000_BAAD;

    public static Hash128 TrackOf(Hash128 bone) => bone with { High = Mark };

    /// <summary>How far a state has come since the last frame.</summary>
    /// <param name="sample">of its present round</param>
    /// <param name="last">what each state had reached</param>
    /// <param name="now">takes what this one has reached</param>
    public static BoneTransform Step(in AnimationToProcessComponent motion, ref BoneClipBlob track, in LocalTransform sample, ReadOnlySpan<RootMotionAnimationStateComponent> last, DynamicBuffer<RootMotionAnimationStateComponent> now)
    {
        ref var clip = ref motion.animation.Value;
        var reached = From(sample);
        if (clip.looped && motion.time + clip.cycleOffset is >= 1 and < int.MaxValue and var rounds)
        {
            BoneSampler.Sample(ref track, default, 0, out var begin);
            BoneSampler.Sample(ref track, default, clip.length, out var end);
            reached = BoneTransform.Multiply(Power(BoneTransform.Multiply(From(end), BoneTransform.Inverse(From(begin))), (int)rounds), reached);
        }
        var before = reached;
        foreach (ref readonly var known in last)
            if (known.uniqueStateID == motion.stateID)
            {
                before = known.animationState;
                break;
            }
        now.Add(new() { uniqueStateID = motion.stateID, animationState = reached });
        return BoneTransform.Multiply(BoneTransform.Inverse(before), reached);
    }

    static BoneTransform Power(BoneTransform step, int times)
    {
        var all = BoneTransform.Default;
        for (; times != 0; times /= 2)
        {
            if (times % 2 != 0)
                all = BoneTransform.Multiply(all, step);
            step = BoneTransform.Multiply(step, step);
        }
        return all;
    }

    static BoneTransform From(in LocalTransform place) => new(place.Position, place.Rotation, place.Scale);
}
