/*
 * Opens a function by its id, if there is a record, and finishes.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionOpenFunction
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (functionRes != null)
            EPFlowCallLuaBridge.OpenFunction(functionRes.functionId);
        SetToFinish();
    }
}
