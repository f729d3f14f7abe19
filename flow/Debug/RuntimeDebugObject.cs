namespace Weftwright.Logic.Debug;

/// <summary>Something in a running flow, under the number by which tools know it.</summary>
public abstract class RuntimeDebugObject : FlowElement
{
    public int syncId;
}
