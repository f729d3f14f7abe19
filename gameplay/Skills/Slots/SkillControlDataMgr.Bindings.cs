/*
 * Keeps listeners by resource, which is a cost type with an id, and by condition type, and calls
 * the matching list when one of the events that Init registers arrives. Bind enters a listener
 * once per key, and Tell calls them in the order of binding. Reset clears neither dictionary, so
 * an entry lasts until its listener is unbound.
 */
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

// Tells skills when what they cost has changed.
partial class SkillControlDataMgr
{
    readonly Dictionary<(ESkillCostType, int), List<IBattleResBind>> battleResBindDict_ = [];
    readonly Dictionary<EGlobalConditionType, List<IBattleResBind>> conditionBindDict_ = [];

    public void BindBattleRes(ESkillCostType costType, int resId, IBattleResBind binding) => Bind(battleResBindDict_, (costType, resId), binding);

    public void UnBindBattleRes(ESkillCostType costType, int resId, IBattleResBind binding) => battleResBindDict_.GetValueOrDefault((costType, resId))?.Remove(binding);

    /// <summary>
    /// Goes through each list because the caller gives no key; conditions stay bound.
    /// </summary>
    public void UnBindAllBattleRes(IBattleResBind binding)
    {
        foreach (var bindings in battleResBindDict_.Values)
            bindings.Remove(binding);
    }

    public void BindCondition(Int32Table conditions, IBattleResBind binding)
    {
        // Only the first number of a row, the condition type, makes the key; rows with fewer than
        // two numbers are skipped here and in UnBindCondition alike.
        for (var i = 0; i < conditions.Length; i++)
            if (conditions[i].Length >= 2)
                Bind(conditionBindDict_, (EGlobalConditionType)conditions[i][0], binding);
    }

    public void UnBindCondition(Int32Table conditions, IBattleResBind binding)
    {
        for (var i = 0; i < conditions.Length; i++)
            if (conditions[i].Length >= 2)
                conditionBindDict_.GetValueOrDefault((EGlobalConditionType)conditions[i][0])?.Remove(binding);
    }

    void OnBattleResUpdate(ESkillCostType costType, int resId) => Tell(battleResBindDict_.GetValueOrDefault((costType, resId)));

    void OnBattleResListUpdate(ESkillCostType costType, List<int> resIds)
    {
        foreach (var id in resIds)
            OnBattleResUpdate(costType, id);
    }

    void OnTriggerCondition(EGlobalConditionType type) => Tell(conditionBindDict_.GetValueOrDefault(type));

    static void Bind<T>(Dictionary<T, List<IBattleResBind>> bound, T key, IBattleResBind binding) where T : notnull
    {
        if (!bound.TryGetValue(key, out var bindings))
            bound.Add(key, bindings = []);
        if (!bindings.Contains(binding))
            bindings.Add(binding);
    }

    static void Tell(List<IBattleResBind>? bindings)
    {
        // The count is read anew at each turn, so a listener may bind another during the call,
        // where foreach would throw. No list means nobody to tell.
        for (var i = 0; i < bindings?.Count; i++)
            bindings[i].OnBattleResChanged();
    }
}
