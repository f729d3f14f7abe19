/*
 * Play state for a single clip, which may be null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class ClipPlayState : PlayState { public AnimationClip? Clip { get; set; } }
