using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionOpenExchange
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (functionRes != null)
            LuaClient.Instance?.SendEventToLua("OPEN_EXCHANGE", functionRes.functionId);
        SetToFinish();
    }
}
