/*
 * Places a hit by the flow's sync number, node and action.
 */
namespace Weftwright.Logic.Debug;

public sealed class BreakPointHitSyncMsg : EPFlowDebugMsg
{
    public int flowSyncId, nodeId, actionId;
}
