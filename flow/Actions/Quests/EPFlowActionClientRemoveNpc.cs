using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientRemoveNpc : IEPFlowNeedRevertAction
{
    public override void OnEnter()
    {
        base.OnEnter();
        var command = Command();
        command.Execute();
        command.Recycle();
        SetToFinish();
    }

    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    RemoveQuestEntCommand Command() => RemoveQuestEntCommand.Rent(stepId, EEntityType.EntNpc, res!.targetSceneId, res.isGroup, res.npcUidList!);
}
