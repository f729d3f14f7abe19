/*
 * Marks the wanted monsters under the quest's number from OnEnter to OnLeave, so StepId must not
 * change in between.
 */
namespace Weftwright.Logic;

public partial class EPFlowEvaluatorTargetInvolveKillMonster
{
    public override void OnEnter()
    {
        base.OnEnter();
        MonsterMarks?.AddTargetMonstersByIds(QuestId, involveKillMonsterRes?.monsterIDList);
    }

    public override void OnLeave()
    {
        MonsterMarks?.RemoveTargetByQuestId(QuestId);
        base.OnLeave();
    }
}
