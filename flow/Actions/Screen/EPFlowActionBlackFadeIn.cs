using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionBlackFadeIn
{
    public override void OnEnter()
    {
        base.OnEnter();
        LuaClient.Instance?.SendEventToLua("BLACK_FADE_IN");
        SetToFinish();
    }
}
