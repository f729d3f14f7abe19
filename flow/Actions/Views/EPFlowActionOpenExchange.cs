/*
 * Asks scripts to open an exchange by function id, if there is a record, and finishes.
 */
using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionOpenExchange
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (functionRes != null)
            CallLuaBridge.SendEvent("OPEN_EXCHANGE", functionRes.functionId);
        SetToFinish();
    }
}
