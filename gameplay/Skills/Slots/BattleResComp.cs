/*
 * Keeps the player's fight resources as the server last gave them and announces differences.
 * OnBattleResChanged merges two parallel attribute lists into battleResList_, gathers the keys
 * that differ, and tells the scripts and the world event listeners. GetBattleResByKey reads that
 * state. OnBattleResCdChange stores nothing and only passes the cooldown ends on.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What the player's profession fights with, besides stamina.</summary>
public sealed class BattleResComp : ZComponent
{
    /// <summary>What the player has of something that the profession does not know.</summary>
    public const int Absent = -1;

    readonly Dictionary<int, int> battleResList_ = [];
    /// <summary>
    /// Reused between calls; both world events receive this same list, which is emptied afterwards.
    /// </summary>
    readonly List<int> changedKeys_ = [];

    public override void OnDestroy() => ClearRes();

    public int GetBattleResByKey(int key) => battleResList_.GetValueOrDefault(key, Absent);

    /// <summary>
    /// Empties the values without telling any listener.
    /// </summary>
    public void ClearRes() => battleResList_.Clear();

    /// <summary>Takes over what the server says.</summary>
    public void OnBattleResChanged()
    {
        if (Host.GetAttr<int>(EAttrType.AttrProfessionId) < 1
            || Host.GetAttr<RepeatedField<uint>?>(EAttrType.AttrFightResourceIds) is not { } ids || Host.GetAttr<RepeatedField<int>?>(EAttrType.AttrFightResources) is not { } values)
            return;
        // The shorter list sets the limit. With 3 ids and 2 values the third id is not updated,
        // but it is not removed below either, because it is still among the ids.
        for (var i = 0; i < ids.Count && i < values.Count; i++)
        {
            var key = (int)ids[i];
            if (battleResList_.TryGetValue(key, out var before) && before == values[i])
                continue;
            battleResList_[key] = values[i];
            changedKeys_.Add(key);
        }
        // Dictionary allows Remove during enumeration in current .NET; adding a new key here would
        // throw.
        foreach (var (key, _) in battleResList_)
            if (!ids.Contains((uint)key))
            {
                battleResList_.Remove(key);
                changedKeys_.Add(key);
            }
        if (changedKeys_.Count == 0)
            return;
        CallLuaBridge.DispatchEvent("OnBattleResChange");
        // Listeners are told per cost type, and the same resource can be a cost as an amount or as
        // a percentage, so both types are fired.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.BattleResListChanged, ESkillCostType.SkillCostRes, changedKeys_);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.BattleResListChanged, ESkillCostType.SkillCostResPercent, changedKeys_);
        changedKeys_.Clear();
    }

    /// <summary>Tells the scripts when the waiting times of each resource end.</summary>
    public void OnBattleResCdChange(RepeatedField<FightResCD>? cds)
    {
        // With a null list the comparison is false and nothing is sent.
        for (var i = 0; i < cds?.Count; i++)
        {
            var resource = cds[i].ResId;
            if (IsTold(cds, i))
                continue;
            var ends = ZList<long>.Rent();
            // Collects all ends of one resource into one event. For resources 7, 9, 7 the first
            // round sends both ends of 7, the second sends 9, and the third is skipped by IsTold.
            for (var k = i; k < cds.Count; k++)
                if (cds[k].ResId == resource)
                    ends.Add(cds[k].BeginTime + cds[k].Duration);
            CallLuaBridge.SendEvent("ON_BATTLE_RES_CD_CHANGE", resource, ends);
            ends.Recycle();
        }

        static bool IsTold(RepeatedField<FightResCD> cds, int at)
        {
            for (var i = 0; i < at; i++)
                if (cds[i].ResId == cds[at].ResId)
                    return true;
            return false;
        }
    }
}
