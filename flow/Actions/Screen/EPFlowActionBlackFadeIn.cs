/*
 * Sends scripts the fade-in event and finishes at once, without waiting for them.
 */
using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionBlackFadeIn
{
    public override void OnEnter()
    {
        base.OnEnter();
        CallLuaBridge.SendEvent("BLACK_FADE_IN");
        SetToFinish();
    }
}
