/*
 * Wraps the ClipPlayState that a layer plays, so speed and time set here act on it directly. The
 * clip, given at construction, also serves as its key.
 */
using VeltEngine.Playback;

namespace VeltEngine;

/// <summary>A clip of an <see cref="Animation"/>, as scripts see it.</summary>
public sealed class AnimationState : TrackedReference
{
    internal AnimationState(AnimationClip clip) => State = new() { Clip = clip, Key = clip };

    internal ClipPlayState State { get; }

    public string Name => State.Clip!.Name;
    public float Length => State.Clip!.Length;
    public float Speed { get => State.Speed; set => State.Speed = value; }
    public float Time { get => State.Time; set => State.Time = value; }
}
