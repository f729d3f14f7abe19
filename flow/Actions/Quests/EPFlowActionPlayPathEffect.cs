/*
 * Runs a pooled path effect command on entry and can hand an equal one to a revert context.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

/// <summary>Shows a way for a quest.</summary>
public partial class EPFlowActionPlayPathEffect : IEPFlowNeedRevertAction
{
    public override void OnEnter() => BringAbout(Command());

    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    /// <summary>
    /// The action knows only its step, so the quest's id is worked out from stepId.
    /// </summary>
    PlayQuestPathEffecCommand Command() =>
        PlayQuestPathEffecCommand.Rent(QuestMgr.StepIdToQuestId(stepId), res!.pathName!, res.startPoint, res.endPoint, res.speed, res.isPlayOnce);
}
