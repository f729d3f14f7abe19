using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether something has been called to the tree since its last tick.</summary>
public sealed class HasEvent : ClientBaseConditional
{
    public SharedVariable<int> EventId = new();

    public override TreeStatus OnUpdate() => Answer(blackboard_ is { EventDirty: true } blackboard && blackboard.HasEvent(EventId.Value));
}
