/*
 * Requests a preload for each listed flow on entry; a missing resource or list counts as empty.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowActionPreloadEPFlows
{
    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var id in res?.epflowIdList ?? [])
            ZEventParser.PreLoadFlow(id);
        SetToFinish();
    }
}
