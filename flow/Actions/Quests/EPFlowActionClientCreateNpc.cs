/*
 * Makes NPCs visible for a quest step through a pooled command, and can hand an equal command to a
 * revert context.
 */
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientCreateNpc : IEPFlowNeedRevertAction
{
    /// <summary>
    /// BringAbout sets the status to Running itself, so base.OnEnter is not called.
    /// </summary>
    public override void OnEnter() => BringAbout(Command());

    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    CreateQuestEntCommand Command() => CreateQuestEntCommand.Rent(stepId, EEntityType.EntNpc, res!.targetSceneId, res.isGroup, res.npcUidList!);
}
