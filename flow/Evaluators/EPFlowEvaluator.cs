namespace Weftwright.Logic;

/// <summary>A question that a flow asks, answered anew each time.</summary>
public partial class EPFlowEvaluator : FlowElement
{
    /// <summary>The trigger that it belongs to, if any.</summary>
    internal EPFlowActionTrigger? trigger;

    internal EPFlowNode? node;

    public virtual void OnEnter() { }

    public virtual bool Execute() => false;

    public virtual void OnLeave() { }

    /// <summary>Adds the answer to that of the evaluators before it, and is not asked where it could change nothing.</summary>
    internal bool Join(bool before, bool isFirst) => evaluatorRes!.combine switch
    {
        EPFlowCombine.Or when before && !isFirst => true,
        EPFlowCombine.And when !before && !isFirst => false,
        _ => Execute() != evaluatorRes.inverte,
    };

    internal override void Forget()
    {
        trigger = null;
        node = null;
    }
}
