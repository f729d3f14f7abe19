/*
 * A value that a flow keeps; forgetting it means Reset, so a kind need only override that.
 */
namespace Weftwright.Logic;

public partial class FlowVariable : FlowElement
{
    /// <summary>Back to nothing.</summary>
    public virtual void Reset() { }

    internal override void Forget() => Reset();
}
