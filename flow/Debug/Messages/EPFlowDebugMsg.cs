namespace Weftwright.Logic.Debug;

/// <summary>What the client and a tool for graphs tell each other.</summary>
public class EPFlowDebugMsg : FlowElement
{
    public EPFlowDebugEvent eventType;
}
