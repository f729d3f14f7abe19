namespace Weftwright.Logic.Debug;

/// <summary>A flow has begun.</summary>
public sealed class FlowConfigDebugMsg : EPFlowDebugMsg
{
    public string path = "";
    public int syncId;
}
