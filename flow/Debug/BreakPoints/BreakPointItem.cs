/*
 * Owns its node and action breakpoints and gives them back together.
 */
namespace Weftwright.Logic.Debug;

/// <summary>The breakpoints in one flow file.</summary>
public sealed class BreakPointItem : FlowElement
{
    public readonly List<NodeBreakPoint> nodeBreakPoints = [];
    public readonly List<ActionBreakPoint> actionBreakPoints = [];

    internal override void Forget()
    {
        // The points go back to the cache before the lists are cleared, since the lists are what
        // leads to them.
        foreach (var point in nodeBreakPoints)
            EPFlowCacheMgr.Instance.Free(point);
        foreach (var point in actionBreakPoints)
            EPFlowCacheMgr.Instance.Free(point);
        nodeBreakPoints.Clear();
        actionBreakPoints.Clear();
    }
}
