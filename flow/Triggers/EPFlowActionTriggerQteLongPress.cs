/*
 * Shows a prompt to press for pressTime and listens for its success while the trigger runs.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

public partial class EPFlowActionTriggerQteLongPress
{
    public override void OnEnter()
    {
        base.OnEnter();
        BeginQte(EPFlowCommonEventType.QteLongPress);
        EPFlowCallLuaBridge.OpenQteLongPress(actionRes!.id, res!.percentX, res.percentY, res.pressTime);
    }

    public override void OnLeave()
    {
        // Reads the count of effects that base.OnLeave resets, so swapping the two would report
        // failure after a success.
        EndQte(EPFlowCommonEventType.QteLongPress);
        base.OnLeave();
    }
}
