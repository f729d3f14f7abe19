/*
 * Marks monsters by tag, not by id, so OnLeave must use the removal for tags to undo what OnEnter
 * did.
 */
namespace Weftwright.Logic;

public partial class EPFlowEvaluatorTargetKillMonsterNum
{
    public override void OnEnter()
    {
        base.OnEnter();
        MonsterMarks?.AddTargetMonstersByTags(QuestId, killMonsterNumRes?.monsterTagList);
    }

    public override void OnLeave()
    {
        MonsterMarks?.RemoveTargetTagsByQuestId(QuestId);
        base.OnLeave();
    }
}
