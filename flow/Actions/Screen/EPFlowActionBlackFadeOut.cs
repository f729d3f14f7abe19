/*
 * Sends scripts the fade-out event and finishes at once, without waiting for them.
 */
using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionBlackFadeOut
{
    public override void OnEnter()
    {
        base.OnEnter();
        CallLuaBridge.SendEvent("BLACK_FADE_OUT");
        SetToFinish();
    }
}
