using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>The objects that an animated one moves: itself and what lies below it, except what has an animator of its own.</summary>
sealed class Skeleton
{
    readonly Transform[] bones;
    readonly SkeletonLayout layout;
    readonly Place[] rest;
    readonly Dictionary<Transform, int> indices = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, AnimatedNumber> numbers;
    AnimatedMember?[] members = [];
    readonly ConditionalWeakTable<BodyMask, bool[]> masks = [];

    static readonly ConditionalWeakTable<Transform, Skeleton> sampled = [];
    static readonly List<Transform> collected = [];

    /// <param name="before">Bones that it knew keep their poses of rest, whatever was done to them since.</param>
    public Skeleton(Transform root, Skeleton? before)
    {
        var found = new List<Transform>();
        Collect(root, found);
        layout = SkeletonLayout.Of(found);
        bones = [.. found];
        numbers = before?.numbers ?? [];
        rest = new Place[bones.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            indices[bones[i]] = i;
            rest[i] = before != null && before.indices.TryGetValue(bones[i], out var known) ? before.rest[known]
                : new(bones[i].LocalPosition, bones[i].LocalRotation, bones[i].LocalScale);
        }
    }

    /// <summary>Where a bone is, seen from the one above it.</summary>
    readonly record struct Place(Vector3 Position, Quaternion Rotation, Vector3 Scale);

    /// <summary>For poses without an animator: the one of the last time as long as the same bones are there.</summary>
    public static Skeleton Of(Transform root)
    {
        Collect(root, collected);
        var isKnown = sampled.TryGetValue(root, out var skeleton) && CollectionsMarshal.AsSpan(collected).SequenceEqual(skeleton.bones) && SkeletonLayout.Of(collected) == skeleton.layout;
        collected.Clear();
        if (!isKnown)
            sampled.AddOrUpdate(root, skeleton = new(root, null));
        return skeleton!;
    }

    public int BoneCount => bones.Length;
    public ReadOnlySpan<Channel> Channels => layout.Channels;

    public Vector128<float> RestOf(int channel) => layout.Channels[channel] switch
    {
        { Kind: TrackKind.Position, Bone: var bone } => Pack(rest[bone].Position),
        { Kind: TrackKind.Rotation, Bone: var bone } => Pack(rest[bone].Rotation),
        { Kind: TrackKind.Scale, Bone: var bone } => Pack(rest[bone].Scale),
        _ => Pack(members[channel]?.Rest ?? default),
    };

    /// <summary>Null for names that it lacks.</summary>
    public Transform? Find(string bone) => layout.Find(bone) is var index and >= 0 ? bones[index] : null;

    /// <summary>Where a bone is at rest, seen from the animated object.</summary>
    public (Vector3 Position, Quaternion Rotation) RestPlaceOf(Transform bone)
    {
        var (position, rotation) = (Vector3.Zero, Quaternion.Identity);
        for (var at = bone; at != null && indices.TryGetValue(at, out var index) && index > 0; at = at.Parent)
        {
            position = rest[index].Position + rest[index].Rotation * Vector3.Scale(rest[index].Scale, position);
            rotation = rest[index].Rotation * rotation;
        }
        return (position, rotation);
    }

    public AnimatedNumber NumberOf(string name)
    {
        if (!numbers.TryGetValue(name, out var number))
            numbers.Add(name, number = new());
        return number;
    }

    /// <summary>Null lets all bones through.</summary>
    public bool[]? Allowed(BodyMask? mask)
    {
        if (mask is not { Bones.Count: > 0 })
            return null;
        if (!masks.TryGetValue(mask, out var allowed))
            masks.Add(mask, allowed = Match(mask));
        return allowed;
    }

    bool[] Match(BodyMask mask) => Array.ConvertAll(bones, bone => mask.Bones.Contains(bone.Name));

    /// <summary>The channel that each track of a clip moves; -1 for those without a bone here.</summary>
    public int[] ChannelsOf(AnimationClip clip)
    {
        var targets = layout.ChannelsOf(clip);
        if (clip.HasMembers)
            FindMembers(targets);
        return targets;
    }

    /// <summary>Whether a clip moves anything that can be seen.</summary>
    public bool Fits(AnimationClip clip)
    {
        foreach (var target in ChannelsOf(clip))
            if (target >= 0 && layout.Channels[target] is { IsNumber: false } channel && (!channel.IsMember || members[target] != null))
                return true;
        return false;
    }

    public void Write(int target, in Vector128<float> value)
    {
        ref readonly var channel = ref layout.Channels[target];
        if (channel.IsMember)
        {
            if (members[target] is { } member)
                Write(member, Unpack(value));
            return;
        }
        var bone = bones[channel.Bone];
        if (!bone)
            return;
        switch (channel.Kind)
        {
            case TrackKind.Position: bone.LocalPosition = (Vector3)Unpack(value); break;
            case TrackKind.Rotation: bone.LocalRotation = UnpackRotation(value); break;
            default: bone.LocalScale = (Vector3)Unpack(value); break;
        }
    }

    /// <summary>Takes the whole object along as its root bone would have moved.</summary>
    public void Move(in RootMotion motion)
    {
        var (body, (place, turn, _)) = (bones[0], rest[1]);
        var turned = turn * motion.Turn * Quaternion.Inverse(turn);
        body.Position += body.Rotation * Vector3.Scale(body.LossyScale, turn * motion.Way + place - turned * place);
        body.Rotation *= turned;
    }

    static void Write(AnimatedMember member, in Vector4 value)
    {
        try
        {
            member.Write(value);
        }
        catch (Exception e)
        {
            // The other values, and the animators behind this one, go on.
            EngineConsole.LogException(e);
        }
    }

    // Channels hold all values in the same form.
    public static Vector128<float> Pack(Vector4 value) => Unsafe.BitCast<Vector4, Vector128<float>>(value);
    public static Vector128<float> Pack(Vector3 value) => Pack((Vector4)value);
    public static Vector128<float> Pack(Quaternion value) => Unsafe.BitCast<Quaternion, Vector128<float>>(value);
    public static Vector4 Unpack(Vector128<float> value) => Unsafe.BitCast<Vector128<float>, Vector4>(value);
    public static Quaternion UnpackRotation(Vector128<float> value) => Unsafe.BitCast<Vector128<float>, Quaternion>(value);

    public static Vector128<float> Normalize(Vector128<float> rotation) =>
        Vector128.Dot(rotation, rotation) is var squared and > float.Epsilon ? rotation / MathF.Sqrt(squared) : Pack(Quaternion.Identity);

    /// <summary>Turns a rotation on by a part of the way between two others.</summary>
    public static Vector128<float> Turn(Vector128<float> rotation, Vector128<float> from, Vector128<float> to, float part) =>
        Pack(UnpackRotation(rotation) * Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(UnpackRotation(from)) * UnpackRotation(to), part));

    void FindMembers(int[] targets)
    {
        if (members.Length < layout.Channels.Length)
            Array.Resize(ref members, layout.Channels.Length);
        foreach (var target in targets)
            if (target >= 0 && layout.Channels[target] is { IsMember: true } channel)
                members[target] ??= channel.IsNumber ? NumberOf(channel.Member) : AnimatedMember.Find(bones[channel.Bone].Scenode, channel.Component, channel.Member);
    }

    static void Collect(Transform at, List<Transform> into)
    {
        into.Add(at);
        foreach (var child in at.Children.Span)
            if (child.Scenode.GetComponent<Animator>() is null)
                Collect(child, into);
    }
}
