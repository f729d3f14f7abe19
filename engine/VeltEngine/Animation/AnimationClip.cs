using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>Poses and other values of a hierarchy over time. Its tracks find their objects by name, so one clip fits many bodies.</summary>
public sealed class AnimationClip : VeltObject
{
    readonly ClipData data;
    ClipSampler? sampler;
    Vector128<float>[]? reference;

    internal AnimationClip(ClipData data)
    {
        this.data = data;
        HasMembers = Array.Exists(data.Tracks, track => track.Kind >= TrackKind.Property);
        HasMotionCurves = Array.Exists(data.Tracks, track => track is { Kind: TrackKind.Position or TrackKind.Rotation, Path: not "" } && !track.Path.Contains('/')
            && Array.Exists(track.Curves, curve => Array.Exists(curve, key => key.Value != curve[0].Value)));
    }

    /// <summary>Where it was loaded from. None for one that was made here.</summary>
    public string? Address { get; internal set; }

    /// <summary>In seconds.</summary>
    public float Length => data.Length;
    public float FrameRate => data.FrameRate;
    public bool IsLooping => data.IsLooping;
    public bool IsEmpty => data.Tracks.Length == 0;

    internal ClipTrack[] Tracks => data.Tracks;

    /// <summary>It moves the bone that carries all others, so that a body with root motion goes along.</summary>
    public bool HasMotionCurves { get; }

    /// <summary>The tracks in the form that is read each frame.</summary>
    internal ClipSampler Sampler => sampler ??= new(data.Tracks);

    /// <summary>The pose that additive layers take as nothing.</summary>
    internal Vector128<float>[] Reference => reference ??= Sampler.Evaluate(data.ReferenceTime).ToArray();

    /// <summary>It moves more than bones.</summary>
    internal bool HasMembers { get; }

    /// <summary>Writes the pose of a time at once; the object needs no animator.</summary>
    public void Sample(Scenode root, float time)
    {
        var skeleton = Skeleton.Of(root.Transform);
        var channels = skeleton.ChannelsOf(this);
        var values = Sampler.Evaluate(time);
        for (var i = 0; i < channels.Length; i++)
            if (channels[i] >= 0)
                skeleton.Write(channels[i], skeleton.Channels[channels[i]].IsRotation ? Skeleton.Normalize(values[i]) : values[i]);
    }

    /// <summary>Where the clip is after so many seconds.</summary>
    internal float Wrap(float time) => IsLooping && Length > 0 ? Mathf.Repeat(time, Length) : Math.Clamp(time, 0, Length);
}
