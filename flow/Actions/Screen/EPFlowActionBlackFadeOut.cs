using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionBlackFadeOut
{
    public override void OnEnter()
    {
        base.OnEnter();
        LuaClient.Instance?.SendEventToLua("BLACK_FADE_OUT");
        SetToFinish();
    }
}
