/*
 * Declares a component that ticks a given tree by explicit call; Instance can be null, so check it
 * before use.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public sealed class BehaviorTicker : Behaviour { public static BehaviorTicker? Instance => throw null!; public static BehaviorTicker Create() => throw null!; public bool IsTreeEnabled(BehaviorTree t) => throw null!; public void Tick(BehaviorTree t) => throw null!; }
