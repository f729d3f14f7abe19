using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>What the tasks of one tree share besides its variables: the time of a frame, and what has been called to them.</summary>
public sealed class Blackboard
{
    readonly HashSet<int> events_ = [];

    /// <summary>Seconds of the last frame.</summary>
    public float DeltaTime { get; private set; }

    public BehaviorTree? AiTree { get; set; }

    /// <summary>Something has been called since the last tick.</summary>
    public bool EventDirty { get; set; }

    /// <summary>Nothing is left of the owner before.</summary>
    public void Init(BehaviorTree tree)
    {
        AiTree = tree;
        Update(0);
    }

    public void Update(float deltaTime)
    {
        DeltaTime = deltaTime;
        if (!EventDirty)
            return;
        EventDirty = false;
        events_.Clear();
    }

    public void SendEvent(int eventId) => EventDirty |= events_.Add(eventId);

    public bool HasEvent(int eventId) => events_.Contains(eventId);

    /// <summary>Trees that have no such variable do without.</summary>
    public void SetVariable<T>(string name, T v)
    {
        if (AiTree?.GetVariable(name) is SharedVariable<T> variable)
            variable.Value = v;
    }
}
