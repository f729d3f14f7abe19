/*
 * Starts and stops the stages of skills on the host. A stage looks up the show data of its effect,
 * puts a new context in place with its ids, aim and speed, and then plays all components. An
 * ordinary stage first interrupts the components that are still playing, while a passenger's
 * leaves them alone and runs at speed 1.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

partial class ZSkillShow
{
    /// <summary>Stages of a passenger's skill have their numbers from here on.</summary>
    const int VEHICLE_INDEX_OFFSET = 1000000;

    /// <param name="animParam">how the body bends</param>
    /// <param name="worldPos">where it plays; zero for at its entity</param>
    public void PlaySkillStage(int skillEffectId, int stageId, long uuid, Vector2 animParam, bool isPassiveSkill, Vector3 worldPos)
    {
        // This comes before Play, since afterwards the interruption could reach what the new stage
        // has just started.
        for (var i = compList_.Length - 1; i >= 0; i--)
            if (IsPlayingAt(i) && compList_[i].IsValid)
                compList_[i].InterruptSkillStage(uuid, stageId, isPassiveSkill);
        Play(skillEffectId, stageId, uuid, animParam, isPassiveSkill, worldPos, Host.GetAttrSkillStageTimeFactor());
    }

    public void PlayPassiveSkillStage(int skillUuid, int skillEffectId, int stageId, Vector2 animParam, Vector3 worldPos) =>
        PlaySkillStage(skillEffectId, stageId, skillUuid, animParam, true, worldPos);

    /// <summary>Somebody who rides on the host uses a skill.</summary>
    public void PlayVehicleShow(int skillEffectId, int stageId, long uuid, Vector2 animParam) =>
        Play(skillEffectId, stageId + VEHICLE_INDEX_OFFSET, uuid, animParam, false, default, 1);

    public void PassiveSkillStop(int skillUuid) => Interrupt(EShowInfoLifeCycleEndType.EParent, skillUuid, true);

    public void StopSkill(EActorState toState) => Interrupt(EShowInfoLifeCycleEndType.EParent, 0, false);

    /// <summary>
    /// An id without a row in the profession table interrupts nothing.
    /// </summary>
    public void OnProfessionChanged(int professionId)
    {
        if (ProfessionTableBase.Rows.ContainsKey(professionId))
            Interrupt(EShowInfoLifeCycleEndType.EParent, 0, false);
    }

    void Play(int skillEffectId, int stageId, long uuid, Vector2 animParam, bool isPassiveSkill, Vector3 worldPos, float speed)
    {
        // Without show data nothing plays and the old context stays.
        if (!ZBattleDataMgr.Instance.TryGetShowDataCore(skillEffectId, EBattleDataType.ESkill, out var core))
            return;
        // The context has to be there before PlayAll, because components read it, as AudioShowComp
        // does for the attacker. A time factor of zero or less becomes speed 1.
        SetShowContext(new()
        {
            TargetPoint = worldPos, AnimParam = animParam, IsPassiveSkill = isPassiveSkill, AttackerUuid = Host.Uuid, Speed = speed > 0 ? speed : 1,
            ShowUuid = uuid, ShowId = skillEffectId, CategoryId = stageId,
        });
        PlayAll(core, skillEffectId, stageId, isPassiveSkill);
    }
}
