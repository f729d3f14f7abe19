using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientCreateSceneObject : IEPFlowNeedRevertAction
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

    CreateQuestEntCommand Command() => CreateQuestEntCommand.Rent(stepId, EEntityType.EntSceneObject, res!.sceneId, res.isGroup, res.sceneObjectList!);
}
