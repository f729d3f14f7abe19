namespace Weftwright.Logic;

public partial class FlowVariable
{
    public virtual void Reset() { }
}
