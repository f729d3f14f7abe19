/*
 * Requests a preload for each listed cutscene on entry; a missing resource or list counts as
 * empty.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowActionPreloadCutscenes
{
    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var id in res?.cutsceneIdList ?? [])
            ZEventParser.PreLoadCutscene(id);
        SetToFinish();
    }
}
