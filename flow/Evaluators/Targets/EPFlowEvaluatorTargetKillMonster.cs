/*
 * Marks the monsters of killRes for the quest while the target is entered; without the marks
 * component both calls do nothing.
 */
namespace Weftwright.Logic;

public partial class EPFlowEvaluatorTargetKillMonster
{
    public override void OnEnter()
    {
        base.OnEnter();
        MonsterMarks?.AddTargetMonstersByIds(QuestId, killRes?.monsterIDList);
    }

    public override void OnLeave()
    {
        MonsterMarks?.RemoveTargetByQuestId(QuestId);
        base.OnLeave();
    }
}
