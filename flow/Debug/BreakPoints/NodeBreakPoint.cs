/*
 * Matches a node by its record's id; without a record it does not match.
 */
namespace Weftwright.Logic.Debug;

public sealed class NodeBreakPoint : BreakPoint
{
    public int nodeId;

    public override bool HitTest(EPFlowNode node) => node.nodeRes?.id == nodeId;
}
