/*
 * Asks ZBattleUtils about the skill, handing over null when there is no player.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowEvaluatorPlayerSkill
{
    public override bool Execute() => ZBattleUtils.CheckSkillIsLearned(ZEntityMgr.Instance.PlayerEnt, playerSkillRes!.id);
}
