/*
 * Shows the configured tips in list order and finishes; without a record there are none.
 */
using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionAutoNoticeTip
{
    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var id in res?.messageIds ?? [])
            CallLuaBridge.ShowTips(id);
        SetToFinish();
    }
}
