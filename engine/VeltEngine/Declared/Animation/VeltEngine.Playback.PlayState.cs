/*
 * Base for playing states, holding time, speed, weight and an end callback. Clip and mixer states
 * derive from it.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public abstract class PlayState : PlayNode
{
    public object? Key { get; set; }
    public float Speed { get; set; }
    public float Weight { get; set; }
    public float Time { get; set; }
    /// <summary>
    /// Second view of the position beside Time, expressed relative to Length.
    /// </summary>
    public float NormalizedTime { get; set; }
    public float Length => throw null!;
    public bool IsLooping => throw null!;
    public bool IsValid => throw null!;
    public bool IsPlaying { get; set; }
    public bool IsActive => throw null!;
    public bool IsStopped => throw null!;
    public Action? OnEnd { get; set; }
    public float NormalizedEndTime { get; set; }
    /// <summary>
    /// Accepts null as well as a node.
    /// </summary>
    public void AttachTo(PlayNode? root) => throw null!;
}
