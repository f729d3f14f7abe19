/*
 * Shows a slide prompt at a given position and listens for its success.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

public partial class EPFlowActionTriggerQteSlide
{
    public override void OnEnter()
    {
        base.OnEnter();
        BeginQte(EPFlowCommonEventType.QteSlide);
        EPFlowCallLuaBridge.OpenQteSlide(actionRes!.id, res!.percentX, res.percentY);
    }

    public override void OnLeave()
    {
        // EndQte tells success from failure by triggeredEffectCount, which is gone after
        // base.OnLeave.
        EndQte(EPFlowCommonEventType.QteSlide);
        base.OnLeave();
    }
}
