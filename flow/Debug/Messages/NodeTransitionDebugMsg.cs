/*
 * Names both nodes by their nodeRes ids; endNode is 0 when none follows.
 */
namespace Weftwright.Logic.Debug;

public sealed class NodeTransitionDebugMsg : EPFlowDebugMsg
{
    public int syncId, startNode, endNode;
}
