/*
 * Base for custom playable logic, with hooks for graph, node, play state and frame events. The
 * hooks have empty bodies, so override just those needed.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public abstract class PlayableBehaviour
{
    public virtual void OnGraphStart(Playable p) { }
    public virtual void OnGraphStop(Playable p) { }
    public virtual void OnPlayableCreate(Playable p) { }
    public virtual void OnPlayableDestroy(Playable p) { }
    public virtual void OnBehaviourPlay(Playable p, FrameInfo f) { }
    public virtual void OnBehaviourPause(Playable p, FrameInfo f) { }
    public virtual void PrepareFrame(Playable p, FrameInfo f) { }
    /// <summary>
    /// playerData is untyped and may be null, so check it before casting.
    /// </summary>
    public virtual void ProcessFrame(Playable p, FrameInfo f, object? playerData) { }
}
