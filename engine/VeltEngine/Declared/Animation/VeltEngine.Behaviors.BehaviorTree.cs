/*
 * Ties a tree's source, blackboard and start and restart flags to a component, with calls to
 * enable and disable the tree.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public sealed class BehaviorTree : Behaviour
{
    public long HostUuid { get; set; }
    public bool StartWhenEnabled { get; set; }
    public bool RestartWhenComplete { get; set; }
    /// <summary>
    /// Typed as object, so a reader must cast it and allow for null.
    /// </summary>
    public object? Blackboard { get; set; }
    public TreeSource? Source { get; set; }
    public void EnableTree() => throw null!;
    public void DisableTree() => throw null!;
    public event Action<BehaviorTree>? OnEnd { add { } remove { } }
    public int EndHandlerCount => throw null!;
    /// <summary>
    /// The result can be null, so test it before reading the variable.
    /// </summary>
    public SharedVariable? GetVariable(string name) => throw null!;
}
