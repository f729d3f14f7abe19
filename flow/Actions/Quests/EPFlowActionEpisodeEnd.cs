/*
 * Tells the quest manager that the configured episode has ended; without a resource it merely
 * finishes.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowActionEpisodeEnd
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (res != null)
            QuestMgr.Instance.OnEpisondedEnd(res.episodeId);
        SetToFinish();
    }
}
