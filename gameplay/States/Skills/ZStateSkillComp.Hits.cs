/*
 * Lets a skill of a hostile entity strike the player: BeginHits settles whether it may, tryHit
 * tests the hit data of the running stage on each update, and ForgetHits wipes the tally between
 * stages and at the end.
 */
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

// Enemies that strike the player.
partial class ZStateSkillComp
{
    ZHitMgr.HitOwnerData hitOwnerData_;
    bool isCanHitPlayer_;

    void BeginHits(in LocalSkillComponent skill)
    {
        isCanHitPlayer_ = !IsOfPlayer && ZCampMgr.Instance.IsHostile(Host, ZEntityMgr.Instance.PlayerEnt);
        hitOwnerData_ = new(skill.SkillId, skill.SkillLevel, skill.SkillUuid, 0);
    }

    void EndHits()
    {
        ForgetHits();
        isCanHitPlayer_ = false;
    }

    void ForgetHits()
    {
        if (!IsOfPlayer)
            ZHitMgr.Instance.ClearHitStatistics(Host.Uuid + curSkillId_);
    }

    void tryHit()
    {
        if (!isCanHitPlayer_)
            return;
        // A bonus of 0.2 gives a scale of 1.2, the same for all hits of the stage.
        var scale = 1 + ZBattleUtils.Bonus(Host, ETempAttrEffectType.TempAttrSkillHitRange, curSkillId_);
        var hits = stage_.EventData.HitDataList;
        for (var i = 0; i < hits.Count; i++)
            ZHitMgr.Instance.DetectBeHit(Host, EDamageSource.EDamageSourceSkill, ref hitOwnerData_, hits[i], Vector3.Zero, (float)(ZTimeUtils.FrameTime - stageStartTime_), scale, rate_);
    }
}
