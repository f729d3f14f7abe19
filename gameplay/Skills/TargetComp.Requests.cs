/*
 * Answers skills that need a target and writes the choice to the host, where target id, part and
 * part position live. For the requests that search, a lock comes first: TryGetLocked answers
 * before any candidate is gathered. Otherwise they pick from what fillAllSelectData finds, and
 * processTarget makes the chosen one the target, renews the time for hidden parts and fires
 * SelectTarget.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

// What skills ask for when they begin.
partial class TargetComp
{
    public ZEntity? SelectTarget(out int partId, out Vector3 targetPos, out bool isTargetChange, string? searchEnemieFilterName, int skillEffectId, bool extendedSightRange)
    {
        if (TryGetLocked(out var locked, out partId, out targetPos, out isTargetChange, skillEffectId))
            return locked;
        // Read before the search, which may overwrite both. If nobody is found, the former target
        // stays and counts as unchanged.
        var before = (Host.GetAttrTargetId(), Host.GetAttrTargetPartId());
        innerSelectTarget(searchEnemieFilterName, skillEffectId, extendedSightRange);
        partId = Host.GetAttrTargetPartId();
        isTargetChange = before != (Host.GetAttrTargetId(), partId);
        var target = Target;
        targetPos = partId > 0 ? Host.GetAttrTargetPartPos() : target?.GetLocalAttrVirtualPos() ?? default;
        return target;
    }

    /// <summary>The nearest one that the skill reaches.</summary>
    public ZEntity? SelectBySkillDistance(out int partId, out Vector3 targetPos, out bool isTargetChange, string? searchEnemieFilterName, int skillEffectId, bool extendedSightRange)
    {
        if (TryGetLocked(out var locked, out partId, out targetPos, out isTargetChange, skillEffectId))
            return locked;
        // A skill effect without a row gets range 0, which no candidate passes, so the result is
        // null.
        var range = SkillEffectTableBase.Rows.TryGetValue(skillEffectId, out var row, false)
            ? ZBattleUtils.RangeOf(row, Host.GetAttr<int>(EAttrType.AttrProfessionId), Host.GetTalentID()) : 0;
        fillAllSelectData(range, extendedSightRange);
        Candidate? nearest = null;
        // The comparison is negated so that the first candidate gets in: against a null distance
        // it is false, and a plain less-than would be false too. Of equal distances the earlier
        // one stays.
        foreach (var candidate in candidates_)
            if (!(candidate.Distance >= nearest?.Distance) && !IsHidden(candidate.Entity))
                nearest = candidate;
        // The filter judges only the nearest one; if that fails, the next is not tried.
        if (nearest is not { } chosen || !ZBattleUtils.FilteringEntity(chosen.Entity, searchEnemieFilterName))
            return null;
        (partId, isTargetChange, targetPos) = (chosen.PartId, true, chosen.Position);
        processTarget(chosen, skillEffectId);
        return chosen.Entity;
    }

    /// <summary>A skill that comes by itself takes whom the player has.</summary>
    public ZEntity? SelectPassiveTarget(SkillTableBase skillRow, out int partId, out Vector3 targetPos)
    {
        (partId, targetPos) = (0, default);
        if (skillRow.SkillType == (int)ESkillType.SkillSceneMark)
            return null;
        (partId, targetPos) = (Host.GetAttrTargetPartId(), Host.GetAttrTargetPartPos());
        return Target;
    }

    /// <returns>where to look; zero for nowhere</returns>
    public Vector3 SelectTempSkillTarget(ETempSkillType tempSkillType, long targetUuid, Vector3 targetPos)
    {
        Host.SetAttrTargetPartPos(default);
        if (tempSkillType == ETempSkillType.TargetEntity)
        {
            // An unknown entity leaves the former target id in place.
            if (ZEntityMgr.Instance.GetEntity(targetUuid) is not { } target)
                return default;
            Host.SetAttrTargetId(targetUuid);
            return target.GetLocalAttrVirtualPos();
        }
        Host.SetAttrTargetId(0);
        return tempSkillType == ETempSkillType.NoTarget ? default : targetPos;
    }

    /// <param name="scale">of the range in which it looks</param>
    /// <param name="needProcessTarget">take the one that is found as the target</param>
    public (long Uuid, int PartId) OnlyFindTarget(float scale, bool needProcessTarget)
    {
        if (TryGetLocked(out var locked, out var partId, out _, out _, 0))
            return (locked?.Uuid ?? 0, partId);
        // An existing target is returned without a search, and scale then plays no part.
        if (Host.GetAttrTargetId() != 0)
            return (Host.GetAttrTargetId(), Host.GetAttrTargetPartId());
        fillAllSelectData(weaponParams_.STRange * scale, false);
        return processTargetList(null) is { } found ? Take(found) : default;

        (long, int) Take(Candidate found)
        {
            if (needProcessTarget)
                processTarget(found, 0);
            return (found.Entity.Uuid, found.PartId);
        }
    }

    public void ForceSetTarget(long targetId)
    {
        // Distance and weight may be 0, as processTarget does not read them; part 0 means the
        // whole body.
        if (ZEntityMgr.Instance.GetEntity(targetId) is { } target)
            processTarget(new(target, 0, default, 0, 0), 0);
    }

    bool TryGetLocked(out ZEntity? target, out int partId, out Vector3 targetPos, out bool isTargetChange, int skillEffectId)
    {
        (target, partId, targetPos, isTargetChange) = (null, 0, default, false);
        if (!Host.GetAttrIsLock() || Host.GetAttrTargetId() < 1)
            return false;
        // True with no target: the locked entity is gone, and callers answer with nobody instead
        // of choosing another while the lock stands.
        if ((target = Target) == null)
            return true;
        targetPos = target.GetLocalAttrVirtualPos();
        // A part without a shape falls back to the body's position and part 0.
        if (target.IsBodyPart && ZColliderMgr.Instance.TryGetPartCollider(target, Host.GetAttrTargetPartId(), out var collider))
            (targetPos, partId) = (collider.Bounds.Center, Host.GetAttrTargetPartId());
        reSelectTarget(skillEffectId);
        return true;
    }

    void processTarget(Candidate chosen, int skillEffectId)
    {
        if (chosen.Entity.Uuid != Host.GetAttrTargetId() || chosen.PartId != Host.GetAttrTargetPartId())
        {
            // Comes before SetTarget, since it wipes whatever target the host has. It also ends
            // the former one's extra weight, so the new one does not inherit it.
            CancelTarget();
            SetTarget(chosen.Entity.Uuid, chosen.PartId, chosen.Position);
        }
        reSelectTarget(skillEffectId);
    }

    void reSelectTarget(int skillEffectId)
    {
        // Must follow CancelTarget, which sets this to 0. The event goes out even when the target
        // is the same.
        partCET_ = Now + (ulong)Global.PartCheckTime;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.SelectTarget, skillEffectId, true);
    }
}
