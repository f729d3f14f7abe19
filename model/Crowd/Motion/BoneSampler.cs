/*
 * Reads the pose of bone after bone from a clip at one moment. The constructor turns a time in
 * rounds into seconds and a share of the round. The instance Sample then reads a bone's curves,
 * takes the reference out of additive clips and closes the gap between the ends of a loop. It all
 * comes down to the private Sample, which goes by a moment given by reference.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>What a clip does to bones at some time.</summary>
struct BoneSampler
{
    readonly float share;
    /// <summary>
    /// Changes while bones are read: the keys found for one curve stay for the next, so one sampler
    /// is best kept for the bones of a clip.
    /// </summary>
    CurveMoment moment;

    /// <param name="time">in lengths of the clip, also those that have passed</param>
    public BoneSampler(in AnimationClipBlob clip, float time)
    {
        (var seconds, share) = TimeOf(clip, time);
        moment = new(seconds);
    }

    /// <param name="share">of the clip, also more than a whole one</param>
    /// <returns>the second of the clip, and the share that has passed of its present round</returns>
    public static (float Seconds, float Share) TimeOf(in AnimationClipBlob clip, float share)
    {
        // The offset goes in before whole rounds are cut off. With 2.75 and an offset of 0.5, a
        // looped clip of 2 seconds gives share 0.25 and second 0.5; one that isn't looped stays at
        // share 1.
        share += clip.cycleOffset;
        share = clip.looped ? share - MathF.Floor(share) : Math.Clamp(share, 0, 1);
        return (share * clip.length, share);
    }

    /// <param name="rest">what additive clips go by that have no pose of reference</param>
    /// <returns>which parts of the pose the clip moves</returns>
    public TransformParts Sample(ref AnimationClipBlob clip, ref BoneClipBlob bone, in HumanRotationData muscles, bool isAdditive, in LocalTransform rest, out LocalTransform pose)
    {
        var parts = Sample(ref bone, muscles, ref moment, out pose);
        if (isAdditive)
        {
            var from = rest;
            // Below 0 there is no pose of reference, and rest stays. Otherwise it is read with a
            // moment of its own, so the present one keeps its keys.
            if (clip.additiveReferencePoseTime >= 0)
                Sample(ref bone, muscles, clip.additiveReferencePoseTime, out from);
            pose.Position -= from.Position;
            pose.Rotation *= Quaternion.Inverse(from.Rotation);
            pose.Scale = new(pose.Scale.X / from.Scale.X, pose.Scale.Y / from.Scale.Y, pose.Scale.Z / from.Scale.Z);
        }
        if (clip.loopPoseBlend)
        {
            // The end comes to where the beginning was.
            Sample(ref bone, muscles, 0, out var begin);
            Sample(ref bone, muscles, clip.length, out var end);
            // At share 0 nothing is taken away, at share 1 the whole gap: with the beginning at 1
            // and the end at 3, a bone at 3 comes back to 1. Scale stays as it was read.
            pose.Position -= (end.Position - begin.Position) * share;
            pose.Rotation *= Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(end.Rotation) * begin.Rotation, share);
        }
        return parts;
    }

    /// <summary>Where its curves have the bone, and nothing else.</summary>
    public static TransformParts Sample(ref BoneClipBlob bone, in HumanRotationData muscles, float seconds, out LocalTransform pose)
    {
        var moment = new CurveMoment(seconds);
        return Sample(ref bone, muscles, ref moment, out pose);
    }

    static TransformParts Sample(ref BoneClipBlob bone, in HumanRotationData muscles, ref CurveMoment moment, out LocalTransform pose)
    {
        pose = LocalTransform.Identity;
        var curves = bone.animationCurves.AsSpan();
        // Most bones only turn.
        if (curves.Length == 4 && IsTurn(curves) && moment.TryGet(curves[0].keyFrames.AsSpan(), curves[1].keyFrames.AsSpan(), curves[2].keyFrames.AsSpan(), curves[3].keyFrames.AsSpan(), out var all))
        {
            // Four zeros are no turn; identity stays.
            if (Vector128.Dot(all, all) > 0)
                pose.Rotation = Unsafe.BitCast<Vector128<float>, Quaternion>(all);
            return TransformParts.Rotation;
        }
        // The first bone comes here too, since TryGet needs keys that ValueOf has found before.
        // Channels without a curve keep these numbers.
        var (parts, turn, isEuler) = (default(TransformParts), new Vector4(0, 0, 0, 1), false);
        foreach (ref var curve in curves)
        {
            var value = moment.ValueOf(curve.keyFrames.AsSpan());
            switch (curve.bindingType)
            {
                case BindingType.Translation:
                    MemoryMarshal.CreateSpan(ref pose.Position.X, 3)[curve.channelIndex] = value;
                    parts |= TransformParts.Position;
                    break;
                case BindingType.Scale:
                    MemoryMarshal.CreateSpan(ref pose.Scale.X, 3)[curve.channelIndex] = value;
                    parts |= TransformParts.Scale;
                    break;
                case BindingType.Quaternion or BindingType.EulerAngles or BindingType.HumanMuscle:
                    MemoryMarshal.CreateSpan(ref turn.X, 4)[curve.channelIndex] = value;
                    parts |= TransformParts.Rotation;
                    isEuler |= curve.bindingType == BindingType.EulerAngles;
                    break;
            }
        }
        // Muscles and angles leave W aside; only a quaternion has to be other than zero.
        if (bone.isHumanMuscleClip)
            pose.Rotation = muscles.TurnOf(new(turn.X, turn.Y, turn.Z));
        else if (isEuler)
            pose.Rotation = Quaternion.Euler(turn.X, turn.Y, turn.Z);
        else if (Vector4.Dot(turn, turn) > 0)
            pose.Rotation = new(turn.X, turn.Y, turn.Z, turn.W);
        return parts;
    }

    /// <summary>
    /// TryGet gives its numbers in the order of the curves it gets, so these must lie as X, Y, Z,
    /// W. Others are read one by one.
    /// </summary>
    static bool IsTurn(ReadOnlySpan<AnimationCurve> four)
    {
        for (var i = 0; i < four.Length; i++)
            if (four[i].bindingType != BindingType.Quaternion || four[i].channelIndex != i)
                return false;
        return true;
    }
}
