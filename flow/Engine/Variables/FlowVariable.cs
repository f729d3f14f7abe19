namespace Weftwright.Logic;

public partial class FlowVariable : IFlowElement
{
    FlowPool? IFlowElement.Pool { get; set; }

    /// <summary>Back to nothing.</summary>
    public virtual void Reset() { }

    void IFlowElement.Forget() => Reset();
}
