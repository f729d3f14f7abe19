/*
 * Shows a prompt for clickNum clicks and listens for its success while the trigger runs.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

public partial class EPFlowActionTriggerQteClickMulti
{
    public override void OnEnter()
    {
        base.OnEnter();
        BeginQte(EPFlowCommonEventType.QteClickMulti);
        EPFlowCallLuaBridge.OpenQteClickMulti(actionRes!.id, res!.percentX, res.percentY, res.clickNum);
    }

    public override void OnLeave()
    {
        // Comes before base.OnLeave, which zeroes the triggeredEffectCount that EndQte reads to
        // report a failure.
        EndQte(EPFlowCommonEventType.QteClickMulti);
        base.OnLeave();
    }
}
