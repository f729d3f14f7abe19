/*
 * Makes zones visible for a quest step, with the same command built for entry and for the revert
 * context.
 */
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientCreateZone : IEPFlowNeedRevertAction
{
    public override void OnEnter() => BringAbout(Command());

    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    /// <summary>
    /// Needs res: without it this throws, and on entry Enter catches that, logs it and stops the
    /// action.
    /// </summary>
    CreateQuestEntCommand Command() => CreateQuestEntCommand.Rent(stepId, EEntityType.EntZone, res!.targetSceneId, res.isGroup, res.zoneUidList!);
}
