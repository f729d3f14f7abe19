using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowActionStopPathEffect : IEPFlowNeedRevertAction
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

    StopQuestPathEffectCommand Command() => StopQuestPathEffectCommand.Rent(QuestMgr.StepIdToQuestId(stepId), res!.pathName!);
}
