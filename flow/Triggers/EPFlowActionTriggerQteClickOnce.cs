/*
 * Shows a single-click prompt, with the action's duration, a style and an icon, and listens for
 * its success.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

public partial class EPFlowActionTriggerQteClickOnce
{
    public override void OnEnter()
    {
        base.OnEnter();
        BeginQte(EPFlowCommonEventType.QteClickOnce);
        EPFlowCallLuaBridge.OpenQteClickOnce(actionRes!.id, res!.percentX, res.percentY, actionRes.duration, (int)res.uiStyle, res.icon);
    }

    public override void OnLeave()
    {
        // Has to precede base.OnLeave: once the count of effects is zeroed, a success would be
        // reported as a failure.
        EndQte(EPFlowCommonEventType.QteClickOnce);
        base.OnLeave();
    }
}
