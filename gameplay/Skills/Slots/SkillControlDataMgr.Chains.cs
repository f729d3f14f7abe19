/*
 * Leads a slot through skills that follow one another, with an entry for a running chain under the
 * skill whose turn it is. TryDoContinuousSkill moves the entry on with each use and ends the chain
 * after its last skill; OnContinuousTimerEnd ends it when the time runs out. The timer goes by the
 * key of the skill that began the chain, whichever link is current.
 */
using Zproto;

namespace Orvex.ZGame;

// Chains: a use opens a time in which the slot holds the next skill; after it the first one comes back.
partial class SkillControlDataMgr
{
    /// <summary>By the skill whose turn it is.</summary>
    readonly Dictionary<int, SkillContinuousInfo> skillContinuousDict_ = [];

    /// <param name="activeSkillId">whose turn it is now</param>
    public bool TryDoContinuousSkill(int skillId, out int activeSkillId)
    {
        activeSkillId = skillId;
        if (!TryForceGetOriginData(skillId, out var data))
            throw new ArgumentException("[TryDoContinuousSkill] 找不到技能");
        if (data.SkillType != ESkillType.SkillContinuous || data.SkillRow is not { } row)
            return false;
        var isRunning = skillContinuousDict_.TryGetValue(skillId, out var chain);
        var first = isRunning ? chain.BeginContinuousSkillId : skillId;
        var nextId = isRunning ? chain.NextSkillId : row.NextSkillId;
        if (nextId > 0 && TryForceGetOriginData(nextId, out var next))
        {
            next.CreateContinuousCD(row.ContinuesSkillDelayTime, row.ComboTakeEffectTime, getContinousKey(first));
            // With 1 leading to 2 and 2 to 3, using 1 stores [2] = (1, 1, 3); using 2 stores [3] =
            // (1, 2, 0) and drops [2]. Using 3 then finds 0 and gives the turn back to 1.
            skillContinuousDict_[nextId] = new(first, skillId, next.SkillRow?.NextSkillId ?? 0);
            if (isRunning)
                skillContinuousDict_.Remove(skillId);
            activeSkillId = nextId;
            return true;
        }
        if (!isRunning)
            return false;
        activeSkillId = first;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.StopCDNow, getContinousKey(first), true);
        skillContinuousDict_.Remove(skillId);
        return true;
    }

    public void OnContinuousTimerEnd(int skillId)
    {
        if (!skillContinuousDict_.Remove(skillId, out var chain))
            return;
        // The slots stay as they are unless one still holds the skill whose time ran out.
        OnSkillSlotChangeBySkillId(chain.BeginContinuousSkillId, skillId);
        OnSetFallbackCd(chain.BeginContinuousSkillId, EEnterCoolTimeType.EnterCoolTimeComboEnd);
    }

    void tryStopContinuousSkill(int skillId)
    {
        foreach (var (_, chain) in skillContinuousDict_)
        {
            // The caller passes the skill just pushed out of a slot, so it is compared with the
            // one used last, not with the key.
            if (chain.LastSkillId != skillId)
                continue;
            if (TryGetSkillControlData(skillId, out var data))
            {
                ClearSKillSlot(skillId);
                ZWorld.Instance.FireWorldEvent(EEventLocalType.StopCDNow, data.ContinousKey, true);
            }
            // Walking on after the event could throw if a listener had begun a chain.
            return;
        }
    }

    string getContinousKey(int skillId) => TryForceGetOriginData(skillId, out var data) ? data.ContinousKey : "";

    /// <param name="LastSkillId">which led to the one whose turn it is</param>
    /// <param name="NextSkillId">0 for none</param>
    readonly record struct SkillContinuousInfo(int BeginContinuousSkillId, int LastSkillId, int NextSkillId);
}
