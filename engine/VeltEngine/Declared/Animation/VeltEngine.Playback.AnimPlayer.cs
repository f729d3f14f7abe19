/*
 * Behaviour that plays animation clips over an Animator, with layers reached by index. Play
 * returns the PlayState through which a running clip is adjusted.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class AnimPlayer : Behaviour
{
    public Animator Animator => throw null!;
    public PlayGraph Graph => throw null!;
    public bool IsInitialized => throw null!;
    public float Speed { get; set; }
    public void PauseGraph() => throw null!;
    public void UnpauseGraph() => throw null!;
    public void Evaluate() => throw null!;
    public PlayLayer this[int index] => throw null!;
    public int LayerCapacity { get; set; }
    /// <summary>
    /// A fade of 0, the default, requests no blend time.
    /// </summary>
    public PlayState Play(AnimationClip clip, float fade = 0) => throw null!;
    public void Stop() => throw null!;
    public void DestroyStates() => throw null!;
    /// <summary>
    /// Keep the returned JobNode: it is the handle for replacing the job data or removing the job.
    /// </summary>
    public JobNode InsertOutputJob<T>(in T job) where T : struct, IPoseJob => throw null!;
}
