using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Makes the pose of a whole body out of all that it plays. Threads keep their room for it.</summary>
static class RigPoser
{
    [ThreadStatic] static LocalTransform[]? locals;
    [ThreadStatic] static (ClipRows? Rows, int First)[]? played;
    [ThreadStatic] static float[]? numbers;
    static readonly HumanRotationData none;

    /// <summary>Room for each bone as it stands to its parent, filled with the rig at rest as this body has it.</summary>
    public static Span<LocalTransform> Rest(ref RigDefinitionBlob rig, ReadOnlySpan<PinchComponent> pinches)
    {
        var rest = RigRows.Of(ref rig).Rest;
        if (locals == null || locals.Length < rest.Length)
            locals = new LocalTransform[rest.Length];
        var pose = locals.AsSpan(0, rest.Length);
        rest.CopyTo(pose);
        foreach (ref readonly var pinch in pinches)
            pinch.ApplyTo(ref pose[pinch.boneIndex]);
        return pose;
    }

    /// <param name="isTaken">clips take the body along, and have a second track for the bone that does it</param>
    public static void Play(ref RigDefinitionBlob rig, ReadOnlySpan<AnimationToProcessComponent> motions, Span<LocalTransform> pose, bool isTaken)
    {
        if (motions.IsEmpty)
            return;
        Span<float> layers = stackalloc float[ControllerBlob.MostLayers];
        Span<int> tracks = stackalloc int[motions.Length];
        var (restWeight, hasMasks, areWhole) = (0f, false, !isTaken);
        var clips = Read(motions);
        for (var i = 0; i < motions.Length; i++)
        {
            hasMasks |= motions[i].avatarMask.IsCreated;
            areWhole &= clips[i].Rows != null;
        }
        var all = numbers.AsSpan();
        if (!hasMasks)
            restWeight = ShareLayers(motions, layers, default, -1);
        var names = RigRows.Of(ref rig).Names;
        if (areWhole && !hasMasks)
        {
            Span<float> weights = stackalloc float[motions.Length];
            for (var i = 0; i < weights.Length; i++)
                weights[i] = layers[motions[i].layerIndex] * motions[i].weight;
            Mix(names, clips, weights, tracks, all, pose);
            return;
        }
        Span<BoneSampler> samplers = stackalloc BoneSampler[motions.Length];
        for (var i = 0; i < motions.Length; i++)
            samplers[i] = new(motions[i].animation.Value, motions[i].time);
        // The body itself goes where it is put, not where clips have it.
        for (var i = 1; i < pose.Length; i++)
        {
            ref readonly var name = ref names[i];
            if (hasMasks)
                restWeight = ShareLayers(motions, layers, name, rig.bones[i].humanBodyPart);
            var mix = new BoneMix(pose[i], restWeight);
            var takesBody = isTaken && i == rig.rootBoneIndex;
            for (var m = 0; m < motions.Length; m++)
            {
                ref readonly var motion = ref motions[m];
                var weight = layers[motion.layerIndex] * motion.weight;
                if (weight == 0)
                    continue;
                if (clips[m].Rows is { } rows && !takesBody)
                {
                    if (rows.Find(name, ref tracks[m]))
                        mix.Add(rows.Tracks[tracks[m]], all[clips[m].First..], weight);
                }
                else if (Sample(ref rig, i, motion, ref samplers[m], takesBody, pose[i], out var sample) is not 0 and var parts)
                {
                    if (motion.blendMode == AnimationBlendingMode.Additive)
                        mix.AddOver(sample, parts, weight);
                    else
                        mix.Add(sample, parts, weight);
                }
            }
            mix.Finish(ref pose[i]);
        }
    }

    /// <summary>Most bodies play nothing but whole clips. Without calls in between the bone stays in registers.</summary>
    static void Mix(ReadOnlySpan<Hash128> names, ReadOnlySpan<(ClipRows? Rows, int First)> clips, ReadOnlySpan<float> weights, Span<int> tracks, ReadOnlySpan<float> all, Span<LocalTransform> pose)
    {
        for (var i = 1; i < pose.Length; i++)
        {
            var mix = new BoneMix();
            for (var m = 0; m < weights.Length; m++)
                if (weights[m] != 0 && clips[m].Rows!.Find(names[i], ref tracks[m]))
                    mix.Add(clips[m].Rows!.Tracks[tracks[m]], all[clips[m].First..], weights[m]);
            mix.Finish(ref pose[i]);
        }
    }

    /// <summary>Brings whole clips to their moments.</summary>
    /// <returns>for each motion its clip, or null for one that is read bone by bone, and where its numbers begin</returns>
    static ReadOnlySpan<(ClipRows? Rows, int First)> Read(ReadOnlySpan<AnimationToProcessComponent> motions)
    {
        if (played == null || played.Length < motions.Length)
            played = new (ClipRows?, int)[motions.Length * 2];
        var width = 0;
        for (var i = 0; i < motions.Length; i++)
        {
            var rows = motions[i].blendMode == AnimationBlendingMode.Override ? ClipRows.Of(ref motions[i].animation.Value) : null;
            played[i] = (rows, width);
            width += rows?.Width ?? 0;
        }
        if (numbers == null || numbers.Length < width)
            numbers = new float[width * 2];
        for (var i = 0; i < motions.Length; i++)
            played[i].Rows?.Read(BoneSampler.TimeOf(motions[i].animation.Value, motions[i].time).Seconds, numbers.AsSpan(played[i].First));
        return played;
    }

    /// <returns>which parts of the bone the clip moves</returns>
    static TransformParts Sample(ref RigDefinitionBlob rig, int bone, in AnimationToProcessComponent motion, ref BoneSampler sampler, bool takesBody, in LocalTransform rest, out LocalTransform sample)
    {
        ref var clip = ref motion.animation.Value;
        var name = rig.bones[bone].hash;
        sample = default;
        if (clip.IndexOf(takesBody ? BodySteps.TrackOf(name) : name) is not (>= 0 and var track))
            return 0;
        ref readonly var muscles = ref rig.humanData.IsValid ? ref rig.humanData.Value.humanRotData[bone] : ref none;
        return sampler.Sample(ref clip, ref clip.bones[track], muscles, motion.blendMode == AnimationBlendingMode.Additive, rest, out sample);
    }

    /// <summary>How far clips take the body itself in this frame.</summary>
    /// <param name="reached">how far each state had taken it so far</param>
    public static LocalTransform StepOf(ref RigDefinitionBlob rig, ReadOnlySpan<AnimationToProcessComponent> motions, DynamicBuffer<RootMotionAnimationStateComponent> reached)
    {
        Span<RootMotionAnimationStateComponent> last = stackalloc RootMotionAnimationStateComponent[reached.Length];
        reached.AsSpan().CopyTo(last);
        reached.Clear();
        Span<float> layers = stackalloc float[ControllerBlob.MostLayers];
        ref var root = ref rig.bones[0];
        var mix = new BoneMix(LocalTransform.Identity, motions.IsEmpty ? 0 : ShareLayers(motions, layers, root.hash, root.humanBodyPart));
        foreach (ref readonly var motion in motions)
        {
            ref var clip = ref motion.animation.Value;
            var weight = layers[motion.layerIndex] * motion.weight;
            if (weight == 0 || clip.IndexOf(BodySteps.TrackOf(root.hash)) is not (>= 0 and var track))
                continue;
            var isAdditive = motion.blendMode == AnimationBlendingMode.Additive;
            var parts = new BoneSampler(clip, motion.time).Sample(ref clip, ref clip.bones[track], default, isAdditive, LocalTransform.Identity, out var sample);
            var step = BodySteps.Step(motion, ref clip.bones[track], sample, last, reached);
            sample = new() { Position = step.pos, Rotation = step.rot, Scale = step.scale };
            if (isAdditive)
                mix.AddOver(sample, parts, weight);
            else
                mix.Add(sample, parts, weight);
        }
        var taken = LocalTransform.Identity;
        mix.Finish(ref taken);
        return taken;
    }

    /// <summary>Finds the places of all bones.</summary>
    /// <param name="from">only of this one and those below it</param>
    public static void Place(ref RigDefinitionBlob rig, ReadOnlySpan<LocalTransform> pose, Span<Matrix4x4> places, int from = 0)
    {
        var steps = RigRows.Of(ref rig).From(from);
        if (from == 0)
        {
            places[0] = Matrix4x4.Identity;
            steps = steps[1..];
        }
        foreach (var (bone, parent) in steps)
            pose[bone].On(places[parent], out places[bone]);
    }

    /// <summary>Gives each layer what those above it leave of the bone.</summary>
    /// <returns>what the bone at rest has, before anything is added to it</returns>
    static float ShareLayers(ReadOnlySpan<AnimationToProcessComponent> motions, Span<float> layers, Hash128 bone, int bodyPart)
    {
        var (left, last) = (1f, -1);
        for (var i = motions.Length - 1; i >= 0; i--)
        {
            ref readonly var motion = ref motions[i];
            if (motion.layerIndex == last)
                continue;
            last = motion.layerIndex;
            var weight = motion.avatarMask.IsCreated && !motion.avatarMask.Value.Has(bone, bodyPart) ? 0 : motion.layerWeight;
            layers[last] = left * weight;
            if (motion.blendMode == AnimationBlendingMode.Override)
                left *= 1 - weight;
        }
        return motions[0].blendMode == AnimationBlendingMode.Additive ? layers[motions[0].layerIndex] : 0;
    }
}
