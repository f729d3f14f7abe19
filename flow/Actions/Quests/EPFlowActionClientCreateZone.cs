using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientCreateZone : IEPFlowNeedRevertAction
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

    CreateQuestEntCommand Command() => CreateQuestEntCommand.Rent(stepId, EEntityType.EntZone, res!.targetSceneId, res.isGroup, res.zoneUidList!);
}
