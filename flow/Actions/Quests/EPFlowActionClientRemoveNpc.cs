/*
 * Runs a pooled removal of NPCs for a quest step, the counterpart of EPFlowActionClientCreateNpc.
 */
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientRemoveNpc : IEPFlowNeedRevertAction
{
    public override void OnEnter() => BringAbout(Command());

    /// <summary>
    /// The context gets the same removal that OnEnter runs, not its opposite.
    /// </summary>
    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    RemoveQuestEntCommand Command() => RemoveQuestEntCommand.Rent(stepId, EEntityType.EntNpc, res!.targetSceneId, res.isGroup, res.npcUidList!);
}
