namespace Weftwright.Logic.Debug;

/// <summary>A tool has come or gone.</summary>
public sealed class DebugConnectMsg : EPFlowDebugMsg
{
    public bool isConnected;
}
