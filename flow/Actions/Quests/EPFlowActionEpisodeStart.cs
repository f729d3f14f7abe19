/*
 * Tells the quest manager that the configured episode has started; without a resource it merely
 * finishes.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowActionEpisodeStart
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (res != null)
            QuestMgr.Instance.OnEpisondedStart(res.episodeId);
        SetToFinish();
    }
}
