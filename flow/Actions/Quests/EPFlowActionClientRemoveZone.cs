/*
 * Runs a pooled removal of zones for a quest step and offers an equal command to the revert
 * context.
 */
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientRemoveZone : IEPFlowNeedRevertAction
{
    public override void OnEnter() => BringAbout(Command());

    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    RemoveQuestEntCommand Command() => RemoveQuestEntCommand.Rent(stepId, EEntityType.EntZone, res!.targetSceneId, res.isGroup, res.zoneUidList!);
}
