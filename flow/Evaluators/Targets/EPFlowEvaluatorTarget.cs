using Orvex.ZGame;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>Something that a step of a quest asks of the player. It describes that for scripts; the server counts, and scripts complete the step.</summary>
public partial class EPFlowEvaluatorTarget
{
    protected bool isFinished;

    /// <summary>The step of the quest, which is set before the target is entered.</summary>
    internal int StepId;

    protected int QuestId => QuestMgr.StepIdToQuestId(StepId);

    /// <summary>Knows what monsters each quest is after.</summary>
    protected static QuestMonsterHudMarkComp? MonsterMarks => QuestMgr.Instance.GetComponent<QuestMonsterHudMarkComp>();

    public void SetStepId(int stepId) => StepId = stepId;

    public override void OnEnter() => isFinished = false;

    public override void OnLeave()
    {
        base.OnLeave();
        isFinished = false;
        trigger = null;
        node = null;
    }

    public override bool Execute() => isFinished;

    public virtual void OnUpdateFinish()
    {
        if (!isFinished)
            RequestServerExecute(targetRes);
    }

    /// <summary>Nothing is asked of the server: the target counts as met.</summary>
    public virtual void RequestServerExecute(object? data)
    {
        EngineConsole.Log($"!!!!RequestServerExecute data={data}");
        OnServerExecute(true, null);
    }

    public virtual void OnServerExecute(bool result, object[]? datas) => isFinished = result;
}
