/*
 * Base for tree tasks, with lifecycle hooks that do nothing until overridden.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public abstract class TreeTask
{
    /// <summary>
    /// Starts as null despite its non-nullable type, so assign it before a hook reads it.
    /// </summary>
    public BehaviorTree Owner { get; set; } = null!;
    public virtual void OnAwake() { }
    public virtual void OnStart() { }
    /// <summary>
    /// Reports Success unless overridden, so a task that spans several updates must return Running
    /// itself.
    /// </summary>
    public virtual TreeStatus OnUpdate() => TreeStatus.Success;
    public virtual void OnEnd() { }
    public virtual void OnBehaviorComplete() { }
}
