/*
 * Behaviour that plays a clip from its array by index, with optional speed and end callback.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class NamedAnimPlayer : Behaviour { public AnimationClip[] Clips { get; set; } = []; public void Play(int index, float speed = 1, Action? onEnd = null) => throw null!; }
