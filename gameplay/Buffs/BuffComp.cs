using System.Diagnostics.CodeAnalysis;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// The buffs that the server gave its entity. They lie in attributes: <see cref="EAttrLocalType.ENowBuffList"/> holds all of them,
/// <see cref="EAttrLocalType.EShowBuffList"/> those that the player sees, the most important first.
/// </summary>
public partial class BuffComp : ZComponent
{
    const int OfOwnCast = 1;

    /// <summary>What the effects of each buff do here, by the buff's uuid and the kind of effect. Null for kinds that do nothing.</summary>
    readonly Dictionary<int, Dictionary<EBuffEffectLogicPbType, BuffEffectProcess?>> processDict_ = [];

    /// <summary>The buffs that end with the message that is being applied.</summary>
    readonly HashSet<int> deletedBuffSet_ = [];
    bool isBuffChanged_, isShowedListChanged_;

    public override void OnDestroy()
    {
        EndProcesses();
        isBuffChanged_ = isShowedListChanged_ = false;
        deletedBuffSet_.Clear();
    }

    public void OnBuffSync(RepeatedField<BuffInfo> buffs)
    {
        if (DamageDataMgr.Instance.IsActive)
            DamageDataMgr.Instance.SetBuffData(buffs);
        foreach (var info in buffs)
        {
            var isNew = !TryGetBuffByUuid(info.BuffUuid, out var buff);
            if (isNew && !IsVisible(info.TableUuid, info.FireUuid))
                continue;
            isBuffChanged_ = true;
            if (isNew)
            {
                buff = BuffItem.Rent(info);
                ListOf(EAttrLocalType.ENowBuffList).Add(buff);
                Host.AddAbnormalBuffUuid(EntityAttrExtensions.GetAbnormalType(buff.BuffBaseId), buff.BuffUuid);
                if (IsShown(buff))
                    ListOf(EAttrLocalType.EShowBuffList).Add(buff);
            }
            else
                buff!.Update(info);
            isShowedListChanged_ |= IsShown(buff!);
            OnBuffChanged(buff!);
            if (!isNew)
                continue;
            doBuffEffect(info.BuffUuid, info.LogicEffect);
            doBuffTipsEffect(info.FireUuid, info.TableUuid);
        }
    }

    /// <summary>Takes away the buffs that have ended, after what else they do in the same message.</summary>
    public void OnBuffDelEffectSync(RepeatedField<BuffEffect> effects)
    {
        var ends = 0;
        foreach (var effect in effects)
            ends += IsEnd(effect) ? 1 : 0;
        if (ends == 0)
            return;
        if (ends < effects.Count)
        {
            foreach (var effect in effects)
                if (IsEnd(effect))
                    deletedBuffSet_.Add(effect.BuffUuid);
            foreach (var effect in effects)
                if (!IsEnd(effect) && deletedBuffSet_.Contains(effect.BuffUuid))
                    doBuffEffect(effect.BuffUuid, effect.LogicEffect);
        }
        foreach (var effect in effects)
            if (IsEnd(effect))
                Delete(effect);
    }

    /// <summary>What buffs do that go on.</summary>
    public void OnBuffEffectSync(RepeatedField<BuffEffect> effects)
    {
        foreach (var effect in effects)
            if (!IsEnd(effect) && !deletedBuffSet_.Contains(effect.BuffUuid))
                doBuffEffect(effect.BuffUuid, effect.LogicEffect);
        deletedBuffSet_.Clear();
    }

    /// <summary>Tells of what has changed, once for all.</summary>
    public void CheckBuffChanged()
    {
        if (isShowedListChanged_)
        {
            ZSortUtils.Sort(ListOf(EAttrLocalType.EShowBuffList),
                static (a, b) => a.Priority != b.Priority ? b.Priority.CompareTo(a.Priority) : a.CreateTime.CompareTo(b.CreateTime));
            if (Host.IsBoss)
                ZWorld.Instance.FireWorldEvent(EEventLocalType.BossBuffListChange, Host.Uuid);
            Host.Attrs.MarkAttrChanged(ZAttrCreator.ToIndex(EAttrLocalType.EShowBuffList));
        }
        if (isBuffChanged_)
            Host.Attrs.MarkAttrChanged(ZAttrCreator.ToIndex(EAttrLocalType.ENowBuffList));
        isBuffChanged_ = isShowedListChanged_ = false;
    }

    /// <summary>Forgets all buffs: the server tells of them anew.</summary>
    public virtual void Clear()
    {
        EndProcesses();
        if (Host.GetAttr<ZList<BuffItem>?>(EAttrLocalType.ENowBuffList) is not { Count: > 0 } buffs)
            return;
        foreach (var buff in buffs)
            ReleaseAbnormalState(buff);
        Host.SetAttr<ZList<BuffItem>?>(EAttrLocalType.EShowBuffList, null);
        Host.SetAttr<ZList<BuffItem>?>(EAttrLocalType.ENowBuffList, null);
    }

    public bool TryGetBuffByUuid(int buffUuid, [NotNullWhen(true)] out BuffItem? buff)
    {
        foreach (var item in ListOf(EAttrLocalType.ENowBuffList))
            if (item.BuffUuid == buffUuid)
            {
                buff = item;
                return true;
            }
        buff = null;
        return false;
    }

    public bool HasBuff(long buffId)
    {
        foreach (var buff in ListOf(EAttrLocalType.ENowBuffList))
            if (buff.BuffBaseId == buffId)
                return true;
        return false;
    }

    public int GetBuffLayerById(long baseId)
    {
        var layers = 0;
        foreach (var buff in ListOf(EAttrLocalType.ENowBuffList))
            if (buff.BuffBaseId == baseId)
                layers += buff.Layer;
        return layers;
    }

    /// <summary>An effect has changed the buff itself.</summary>
    public void SetBuffChanged(BuffItem buff)
    {
        isShowedListChanged_ |= IsShown(buff);
        isBuffChanged_ = true;
    }

    protected virtual void OnBuffChanged(BuffItem buffData) { }

    protected virtual void OnBuffDeleted(BuffItem buffData) { }

    static bool IsEnd(BuffEffect effect) => effect.Type is EBuffEventType.BuffEventRemove or EBuffEventType.BuffEventReplace;

    void Delete(BuffEffect end)
    {
        if (!TryGetBuffByUuid(end.BuffUuid, out var buff))
        {
            // Some buffs are hidden from this player, but not what they do.
            EndProcesses(end.BuffUuid);
            return;
        }
        OnBuffDeleted(buff);
        if (IsShown(buff))
        {
            ListOf(EAttrLocalType.EShowBuffList).Remove(buff);
            isShowedListChanged_ = true;
        }
        doBuffEffect(end.BuffUuid, end.LogicEffect);
        EndProcesses(end.BuffUuid);
        ReleaseAbnormalState(buff);
        ListOf(EAttrLocalType.ENowBuffList).Remove(buff);
        isBuffChanged_ = true;
    }

    void ReleaseAbnormalState(BuffItem buff) => Host.DeleteAbnormalBuffUuid(EntityAttrExtensions.GetAbnormalType(buff.BuffBaseId), buff.BuffUuid);

    /// <summary>Some buffs of others concern only the one who cast them.</summary>
    bool IsVisible(int tableId, long fireUuid) => Host.IsPlayer
        || BuffTableBase.Rows.TryGetValue(tableId, out var row) && (row.Visible != OfOwnCast || fireUuid == ZEntityMgr.Instance.PlayerUuid);

    bool IsShown(BuffItem buff) => buff.Priority > 0 && (Host.IsPlayer || Host.IsBoss);

    /// <summary>The attribute's own list, to be changed in place.</summary>
    ZList<BuffItem> ListOf(EAttrLocalType type)
    {
        if (Host.GetAttr<ZList<BuffItem>?>(type) is { } list)
            return list;
        Host.SetAttr<ZList<BuffItem>?>(type, null);
        return Host.GetAttr<ZList<BuffItem>>(type);
    }
}
