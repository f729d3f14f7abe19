/*
 * Matches nothing by itself; subclasses override the test for nodes or actions.
 */
namespace Weftwright.Logic.Debug;

public class BreakPoint : FlowElement
{
    public virtual bool HitTest(EPFlowNode node) => false;

    public virtual bool HitTest(EPFlowAction action) => false;
}
