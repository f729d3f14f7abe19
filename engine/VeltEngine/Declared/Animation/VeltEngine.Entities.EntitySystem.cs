/*
 * Base for systems; the lifecycle hooks are empty, so a subclass overrides just those it needs.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public abstract class EntitySystem
{
    public EntityWorld World => throw null!;
    public bool Enabled { get; set; }
    /// <summary>
    /// Settable, so a system can chain its jobs on this handle and store the resulting one.
    /// </summary>
    public JobHandle Dependency { get; set; }
    protected virtual void OnCreate() { }
    protected virtual void OnStartRunning() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnStopRunning() { }
    protected virtual void OnDestroy() { }
}
