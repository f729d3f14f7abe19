using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>
/// The objects that an animated one moves: itself and what lies below it, except what has an animator of its own. Each of their
/// values is a channel; the first ones are the places of the bones, members of components follow as clips ask for them.
/// </summary>
sealed class Skeleton
{
    /// <summary>Channels of the bone that carries all others: the first below the animated object.</summary>
    public const int RootPosition = SkeletonLayout.ChannelsOfBone, RootRotation = RootPosition + 1;

    readonly Transform[] bones;
    readonly SkeletonLayout layout;
    readonly Vector128<float>[] rest;
    readonly Dictionary<Transform, int> indices = new(ReferenceEqualityComparer.Instance);
    readonly List<AnimatedMember> members = [];
    readonly Dictionary<string, AnimatedNumber> numbers;
    readonly ConditionalWeakTable<AnimationClip, int[]> clips = [];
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
        rest = new Vector128<float>[bones.Length * SkeletonLayout.ChannelsOfBone];
        for (var i = 0; i < bones.Length; i++)
        {
            indices[bones[i]] = i;
            var own = rest.AsSpan(i * SkeletonLayout.ChannelsOfBone, SkeletonLayout.ChannelsOfBone);
            if (before != null && before.indices.TryGetValue(bones[i], out var known))
                before.rest.AsSpan(known * SkeletonLayout.ChannelsOfBone, SkeletonLayout.ChannelsOfBone).CopyTo(own);
            else
                (own[0], own[1], own[2]) = (Pack(bones[i].LocalPosition), Pack(bones[i].LocalRotation), Pack(bones[i].LocalScale));
        }
    }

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

    public int ChannelCount => rest.Length + members.Count;

    public Vector128<float> RestOf(int channel) => channel < rest.Length ? rest[channel] : Pack(members[channel - rest.Length].Rest);
    public bool IsRotation(int channel) => channel < rest.Length && channel % SkeletonLayout.ChannelsOfBone == (int)TrackKind.Rotation;

    public bool IsNumber(int channel) => channel >= rest.Length && members[channel - rest.Length] is AnimatedNumber;

    /// <summary>Null for names that it lacks.</summary>
    public Transform? Find(string bone) => layout.Find(bone) is var index and >= 0 ? bones[index] : null;

    /// <summary>Where a bone is at rest, seen from the animated object.</summary>
    public (Vector3 Position, Quaternion Rotation) RestPlaceOf(Transform bone)
    {
        var (position, rotation) = (Vector3.Zero, Quaternion.Identity);
        for (var at = bone; at != null && indices.TryGetValue(at, out var index) && index > 0; at = at.Parent)
        {
            var own = rest.AsSpan(index * SkeletonLayout.ChannelsOfBone, SkeletonLayout.ChannelsOfBone);
            position = (Vector3)Unpack(own[0]) + UnpackRotation(own[1]) * Vector3.Scale((Vector3)Unpack(own[2]), position);
            rotation = UnpackRotation(own[1]) * rotation;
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

    public static int BoneOf(int channel) => channel / SkeletonLayout.ChannelsOfBone;

    public int[] ChannelsOf(AnimationClip clip)
    {
        var shared = layout.ChannelsOf(clip);
        if (!clip.HasMembers)
            return shared;
        if (clips.TryGetValue(clip, out var channels))
            return channels;
        channels = [.. shared];
        for (var i = 0; i < channels.Length; i++)
            if (clip.Tracks[i] is { Kind: >= TrackKind.Property } track)
                channels[i] = ChannelOf(track);
        clips.Add(clip, channels);
        return channels;
    }

    public void Write(int channel, in Vector128<float> value)
    {
        if (channel >= rest.Length)
        {
            Write(members[channel - rest.Length], Unpack(value));
            return;
        }
        var bone = bones[BoneOf(channel)];
        if (!bone)
            return;
        switch ((TrackKind)(channel % SkeletonLayout.ChannelsOfBone))
        {
            case TrackKind.Position: bone.LocalPosition = (Vector3)Unpack(value); break;
            case TrackKind.Rotation: bone.LocalRotation = UnpackRotation(value); break;
            default: bone.LocalScale = (Vector3)Unpack(value); break;
        }
    }

    /// <summary>Takes the whole object along as its root bone would have moved.</summary>
    public void Move(in RootMotion motion)
    {
        var (body, place, turn) = (bones[0], (Vector3)Unpack(rest[RootPosition]), UnpackRotation(rest[RootRotation]));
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

    int ChannelOf(ClipTrack track)
    {
        AnimatedMember? member = track.Kind == TrackKind.Number ? NumberOf(track.Member)
            : layout.Find(track.Path) is var bone and >= 0 ? AnimatedMember.Find(bones[bone].Scenode, track.Component, track.Member) : null;
        if (member == null)
            return -1;
        var present = members.FindIndex(known => known.Equals(member));
        if (present < 0)
        {
            present = members.Count;
            members.Add(member);
        }
        return rest.Length + present;
    }

    static void Collect(Transform at, List<Transform> into)
    {
        into.Add(at);
        foreach (var child in at.Children.Span)
            if (child.Scenode.GetComponent<Animator>() is null)
                Collect(child, into);
    }
}
