/*
 * Keeps the buffs of this client in one list and ends them when their time is over or somebody
 * deletes them. AddBuff first removes what the table's rule replaces, then lists the new buff and
 * runs its logic. DeleteBuff only marks; Update takes marked buffs out. Until then TryGetBuff
 * still finds them, while HasBuff does not.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;

namespace Orvex.ZGame;

/// <summary>The buffs that this client alone put on its entity.</summary>
public sealed partial class ClientBuffComp : ZComponent, IUpdate
{
    /// <summary>
    /// Rented so that it recycles the buffs it drops; ClientBuffInfo stops its show and logic when
    /// recycled.
    /// </summary>
    readonly ZList<ClientBuffInfo> buffList_ = ZList<ClientBuffInfo>.Rent(recyclePooledObj: true);

    public IReadOnlyList<ClientBuffInfo> BuffList => buffList_;

    public int BuffCount => buffList_.Count;

    /// <summary>Adds one more buff. Which earlier ones it replaces is up to the table.</summary>
    /// <returns>null if there is no such buff</returns>
    public ClientBuffInfo? AddBuff(ZEntity fromEnt, int buffId, int intParam, float maxLife)
    {
        if (!MakeRoom(fromEnt.Uuid, buffId) || ClientBuffInfo.Rent(Host, buffId, fromEnt.Uuid, intParam, maxLife) is not { } buff)
            return null;
        buffList_.Add(buff);
        buff.Run();
        return buff;
    }

    public void DeleteBuff(long buffUuid)
    {
        foreach (var buff in buffList_)
            buff.IsInValid |= buff.BuffUuid == buffUuid;
    }

    public void DeleteBuff(int buffId)
    {
        // Marks each buff of this id, whoever it comes from.
        foreach (var buff in buffList_)
            buff.IsInValid |= buff.BuffId == buffId;
    }

    public bool HasBuff(int buffId)
    {
        foreach (var buff in buffList_)
            if (buff.BuffId == buffId && !buff.IsInValid)
                return true;
        return false;
    }

    /// <summary>Finds also a buff that goes with the next update.</summary>
    public bool TryGetBuff(long buffUuid, [NotNullWhen(true)] out ClientBuffInfo? buff)
    {
        foreach (var one in buffList_)
            if (one.BuffUuid == buffUuid)
            {
                buff = one;
                return true;
            }
        buff = null;
        return false;
    }

    public void Update(float deltaTime)
    {
        // The end of one may bring others, which replace some.
        for (var i = buffList_.Count - 1; i >= 0; i = Math.Min(i, buffList_.Count) - 1)
        {
            // Marks a buff whose time is over, so it goes in this same round. The swap fills the
            // gap with the last item, which the downward loop has mostly passed already. If
            // removal shrinks the list from 6 to 2 while i is 4, the loop goes on at min(4, 2) - 1
            // = 1.
            buffList_[i].CheckBuffAlive();
            if (buffList_[i].IsInValid)
                buffList_.RemoveAtSwapBack(i);
        }
    }

    public override void OnDestroy() => buffList_.Clear();

    public override void OnDelete() => buffList_.Recycle();

    bool MakeRoom(long sourceUuid, int buffId)
    {
        // Without an earlier buff of this id there is nothing to replace, so the rule is not read.
        // Marked buffs count here too.
        if (!HasAny(buffId))
            return true;
        if (!BuffTableBase.Rows.TryGetValue(buffId, out var row))
            return false;
        // The rule must have exactly two entries, of which only the first is used. Otherwise the
        // new buff is refused.
        if (row.RepeatAddRule is not [var rule, _])
        {
            ZDebug.LogError("客户端Buff配置(RepeatAddRule)错误，BuffId={0}", buffId);
            return false;
        }
        var addRule = (EBuffAddRuleType)rule;
        // Compares two truths: with the same-source rule and source 7, buffs from 7 go; with the
        // different-source rule, those from others go and those from 7 stay.
        if (addRule is EBuffAddRuleType.ESameSourceReplace or EBuffAddRuleType.EDifferentSourceReplace)
            for (var i = buffList_.Count - 1; i >= 0; i--)
                if (buffList_[i].BuffId == buffId && buffList_[i].SourceUuid == sourceUuid == (addRule == EBuffAddRuleType.ESameSourceReplace))
                    buffList_.RemoveAtSwapBack(i);
        // These rules remove nothing: the new buff is listed beside the earlier ones, after the
        // error is logged.
        if (addRule is EBuffAddRuleType.ESameSourceLayerAdd or EBuffAddRuleType.EDifferentSourceLayerAdd)
            ZDebug.LogError("[ClientBuff]暂不支持该替换规则对应的客户端Buff，BuffId={0}, AddRuleType={1}", buffId, rule);
        return true;
    }

    bool HasAny(int buffId)
    {
        foreach (var buff in buffList_)
            if (buff.BuffId == buffId)
                return true;
        return false;
    }
}
