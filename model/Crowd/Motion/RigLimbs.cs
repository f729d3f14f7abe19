namespace Orvex.ZGame;

/// <summary>Leads feet and hands to where others say that they are to be, and sinks the hips so that they reach it.</summary>
static class RigLimbs
{
    /// <summary>Of the way that is left, in each frame.</summary>
    const float BodyPace = 0.382f;
    const float SteepestFoot = 36, HeadRoom = 0.1f;

    /// <summary>Metres up or down in one frame.</summary>
    const float Jump = 1;

    /// <param name="world">the place of the body</param>
    /// <param name="last">the same when the goals were found: hands keep theirs beside the body, feet on the ground</param>
    public static void Lead(in AnimationDynamicboneStream pose, ref BodyIKComponent hips, Span<TwoBoneIKComponent> limbs, ReadOnlySpan<AnimationToProcessComponent> motions, in Matrix4x4 world, in Matrix4x4 last)
    {
        var (seat, left, right, bodyWeight, highest) = (0f, 0f, 0f, 1f, float.MaxValue);
        foreach (ref var limb in limbs)
        {
            var place = world.MultiplyPoint3x4(pose[limb.hint]);
            // What was found for it lies where it was. Hips that followed would take the body out of sight, and nobody poses it there.
            if (MathF.Abs(place.Y - limb.hintOrgPos.Y) > Jump)
                limb.hintPos = default;
            (limb.hintOrgPos, limb.midOrgPos, limb.weight) = (place, world.MultiplyPoint3x4(pose[limb.mid]), WeightOf(limb.tag, motions));
            if (limb.hintPos == Vector3.Zero)
                continue;
            var up = (limb.hintPos.Y - limb.hintOrgPos.Y) * limb.weight;
            switch (limb.tag)
            {
                case TwoBoneIKTag.HipJ: (seat, highest) = (up, pose[limb.hint].Y + HeadRoom); break;
                case TwoBoneIKTag.LeftFoot: left = up; break;
                case TwoBoneIKTag.RightFoot: right = up; break;
            }
            bodyWeight = MathF.Min(bodyWeight, limb.bodyWeight);
        }
        hips.weight = bodyWeight;
        var toBody = world.Inverse;
        if (bodyWeight > 0)
        {
            hips.currentBodyOffset += ((hips.bodyIKType == BodyIKType.HipJ ? seat : MathF.Min(left, right)) - hips.currentBodyOffset) * BodyPace;
            if (hips.currentBodyOffset != 0)
                pose.Move(hips.bodyBoneIndex, toBody.MultiplyVector(new(0, hips.currentBodyOffset * bodyWeight, 0)));
        }
        if (bodyWeight <= 0 || hips.bodyIKType != BodyIKType.HipJ)
            highest = float.MaxValue;
        var handsToBody = last.Inverse;
        foreach (ref var limb in limbs)
            if (limb.tag != TwoBoneIKTag.HipJ && limb.weight > 0 && limb.hintPos != Vector3.Zero)
                Lead(pose, limb, limb.tag is TwoBoneIKTag.LeftHand or TwoBoneIKTag.RightHand ? handsToBody : toBody, highest);
    }

    static void Lead(in AnimationDynamicboneStream pose, in TwoBoneIKComponent limb, in Matrix4x4 toBody, float highest)
    {
        var (goal, turn) = (toBody.MultiplyPoint3x4(limb.hintPos), pose.TurnOf(limb.hint));
        goal.Y = MathF.Min(goal.Y, highest);
        var bend = pose.PlaceOf(limb.upper, limb.midPos);
        pose.Reach(limb.upper, limb.mid, limb.hint, pose[limb.hint] + (goal - pose[limb.hint]) * limb.weight);
        if (limb.midPos != Vector3.Zero)
            pose.Bend(limb.upper, limb.mid, limb.hint, bend);
        if (!limb.hasToe)
            return;
        // Soles lie on the ground as they would on a level one.
        var slope = toBody.MultiplyVector(limb.hintNormal).Normalized;
        var tilt = MathF.Min(Vector3.Angle(Vector3.Up, slope), SteepestFoot) * limb.weight;
        var level = Quaternion.Slerp(pose.TurnOf(limb.hint), turn, limb.weight);
        pose.Turn(limb.hint, (tilt > 0 ? Quaternion.AngleAxis(tilt, Vector3.Cross(Vector3.Up, slope)) : Quaternion.Identity) * level * Quaternion.Inverse(pose.TurnOf(limb.hint)));
    }

    /// <summary>How firmly clips want a limb led. Arms may have a layer of their own, and are led where clips say nothing.</summary>
    static float WeightOf(TwoBoneIKTag tag, ReadOnlySpan<AnimationToProcessComponent> motions)
    {
        if (tag == TwoBoneIKTag.HipJ)
            return 1;
        Span<float?> layers = stackalloc float?[3];
        foreach (ref readonly var motion in motions)
        {
            ref var clip = ref motion.animation.Value;
            foreach (ref var curve in clip.ikCurves.AsSpan())
                if (curve.hash == AnimationClipBlob.IKWeightHashes[(int)tag] && curve.animationCurves.Length > 0 && motion.layerIndex < layers.Length)
                    layers[motion.layerIndex] = (layers[motion.layerIndex] ?? 0)
                        + motion.weight * motion.layerWeight * BlobCurve.SampleAnimationCurve(curve.animationCurves[0].keyFrames.AsSpan(), BoneSampler.TimeOf(clip, motion.time).Seconds);
        }
        var isArm = tag is TwoBoneIKTag.LeftHand or TwoBoneIKTag.RightHand;
        return Math.Clamp(((isArm ? layers[1] : null) ?? layers[0] ?? (isArm ? 1 : 0)) + (layers[2] ?? 0), 0, 1);
    }
}
