namespace Weftwright.Logic;

/// <summary>Something that is told to one flow, until a listener in it takes it.</summary>
public abstract class EPFlowBaseEvent : FlowElement
{
    public EPFlowEventType eventType;

    public virtual bool IsUsed() => eventType == EPFlowEventType.Used;

    public virtual void Use() => eventType = EPFlowEventType.Used;
}
