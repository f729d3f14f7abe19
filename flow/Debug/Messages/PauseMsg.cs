namespace Weftwright.Logic.Debug;

/// <summary>The tool holds the flows, or lets them go on.</summary>
public sealed class PauseMsg : EPFlowDebugMsg
{
    public bool isPaused;
}
