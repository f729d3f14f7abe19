/*
 * Stops the quest's path effect on entering, and adds an equal but separately rented command to
 * run on revert.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowActionStopPathEffect : IEPFlowNeedRevertAction
{
    public override void OnEnter() => BringAbout(Command());

    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    StopQuestPathEffectCommand Command() => StopQuestPathEffectCommand.Rent(QuestMgr.StepIdToQuestId(stepId), res!.pathName!);
}
