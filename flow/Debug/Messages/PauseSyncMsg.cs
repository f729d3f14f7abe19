/*
 * Carries a pause state in the same shape as PauseMsg.
 */
namespace Weftwright.Logic.Debug;

public sealed class PauseSyncMsg : EPFlowDebugMsg
{
    public bool isPaused;
}
