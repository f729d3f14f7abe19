namespace Weftwright.Logic.Debug;

/// <summary>The tool wants to watch this flow.</summary>
public sealed class FlowSyncSelectedMsg : EPFlowDebugMsg
{
    public int syncId;
}
