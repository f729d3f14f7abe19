using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>
/// The objects that an animated one moves: itself and what lies below it, except what has an animator of its own. Each of their
/// values is a channel; the first ones are the places of the bones, members of components follow as clips ask for them.
/// </summary>
sealed class Skeleton
{
    readonly Transform[] bones;
    readonly SkeletonLayout layout;
    readonly Vector4[] rest;
    readonly Dictionary<Transform, int> indices = new(ReferenceEqualityComparer.Instance);
    readonly List<AnimatedMember> members = [];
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
        rest = new Vector4[bones.Length * SkeletonLayout.ChannelsOfBone];
        for (var i = 0; i < bones.Length; i++)
        {
            indices[bones[i]] = i;
            var own = rest.AsSpan(i * SkeletonLayout.ChannelsOfBone, SkeletonLayout.ChannelsOfBone);
            if (before != null && before.indices.TryGetValue(bones[i], out var known))
                before.rest.AsSpan(known * SkeletonLayout.ChannelsOfBone, SkeletonLayout.ChannelsOfBone).CopyTo(own);
            else
                (own[0], own[1], own[2]) = (bones[i].LocalPosition, Pack(bones[i].LocalRotation), bones[i].LocalScale);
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

    public Vector4 RestOf(int channel) => channel < rest.Length ? rest[channel] : members[channel - rest.Length].Rest;
    public bool IsRotation(int channel) => channel < rest.Length && channel % SkeletonLayout.ChannelsOfBone == (int)TrackKind.Rotation;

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
            if (clip.Tracks[i] is { Kind: TrackKind.Property } track)
                channels[i] = ChannelOf(track);
        clips.Add(clip, channels);
        return channels;
    }

    public void Write(int channel, in Vector4 value)
    {
        if (channel >= rest.Length)
        {
            Write(members[channel - rest.Length], value);
            return;
        }
        var bone = bones[BoneOf(channel)];
        if (!bone)
            return;
        switch ((TrackKind)(channel % SkeletonLayout.ChannelsOfBone))
        {
            case TrackKind.Position: bone.LocalPosition = (Vector3)value; break;
            case TrackKind.Rotation: bone.LocalRotation = Unpack(value); break;
            default: bone.LocalScale = (Vector3)value; break;
        }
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

    /// <summary>Channels hold all values as vectors.</summary>
    public static Vector4 Pack(Quaternion q) => new(q.X, q.Y, q.Z, q.W);
    public static Quaternion Unpack(Vector4 q) => new(q.X, q.Y, q.Z, q.W);

    int ChannelOf(ClipTrack track)
    {
        var bone = layout.Find(track.Path);
        if (bone < 0 || AnimatedMember.Find(bones[bone].Scenode, track.Component, track.Member) is not { } member)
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
