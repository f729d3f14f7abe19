using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

partial class ZSkillShow
{
    /// <param name="animParam">how the body bends</param>
    /// <param name="worldPos">where it plays; zero for at its entity</param>
    public void PlaySkillStage(int skillEffectId, int stageId, int skillUuid, Vector2 animParam, bool isPassiveSkill, Vector3 worldPos) =>
        Host.SetAttrAnimBaseWithLevel(AnimBaseData.Rent($"skill_{skillEffectId}_{stageId}", 0.1f, 0, true, true), EAnimBaseLevel.ENormal);

    public void StopSkill(EActorState toState) { }
}
