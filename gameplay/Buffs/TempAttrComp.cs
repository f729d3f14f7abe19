/*
 * Sorts temporary attributes into two dictionaries that live on the host: plain numbers by row id,
 * all others by effect type and then logic type. UpdateTempAttr fills them from a collection and
 * calls what is registered for the pair of types; the Get and TryGet methods read them, adding up
 * at each call. OnCreate must run before any of this, as it puts the dictionaries on the host.
 * OnLeaveScene empties them but keeps the callbacks, which go in OnDestroy.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// What the server changes for a while in what an entity can do: by what is changed and for what. Numbers without either are known
/// by the ids of their rows.
/// </summary>
public sealed class TempAttrComp : ZComponent, ISceneLifecycle
{
    /// <summary>
    /// A value becomes null when its last callback is taken away, while the key stays, so calls
    /// must allow for null.
    /// </summary>
    readonly Dictionary<(ETempAttrEffectType, ETempAttrType), Action?> changedCallbacks = [];

    ZDictionary<ETempAttrEffectType, ZDictionary<ETempAttrType, ZList<TempAttrInfo>>> ByType => Host.GetTempAttrTypeDict()!;

    ZDictionary<long, TempAttrInfo> ById => Host.GetTempAttrIdDict()!;

    public override void OnCreate()
    {
        Host.SetTempAttrTypeDict(ZDictionary<ETempAttrEffectType, ZDictionary<ETempAttrType, ZList<TempAttrInfo>>>.Rent(recyclePooledObj: true));
        Host.SetTempAttrIdDict(ZDictionary<long, TempAttrInfo>.Rent());
    }

    public override void OnDestroy()
    {
        ByType.Recycle();
        ById.Recycle();
        changedCallbacks.Clear();
    }

    /// <summary>
    /// Nobody is told of this; UpdateTempAttr, which uses it to make room for a new set, calls the
    /// callbacks itself.
    /// </summary>
    public void OnLeaveScene()
    {
        ByType.Clear();
        ById.Clear();
    }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    /// <param name="isInit">these are all that the entity has</param>
    public void UpdateTempAttr(TempAttrCollection? attrCollection, bool isInit)
    {
        // The first set that an entity gets replaces nothing, so it is told entry by entry like
        // any later change.
        var isReplaced = isInit && (ByType.Count > 0 || ById.Count > 0);
        if (isReplaced)
            OnLeaveScene();
        // For a null collection the comparison is false and the loop does not run; together with
        // isInit that empties the entity.
        for (var i = 0; i < attrCollection?.Attrs.Count; i++)
        {
            var attr = attrCollection.Attrs[i];
            // The types come from the row, so without one the entry could not be sorted in.
            if (!TempAttrTableBase.Rows.TryGetValue(attr.Id, out var row))
                continue;
            var info = new TempAttrInfo { Id = attr.Id, LogicType = (ETempAttrType)row.LogicType, EffectType = (ETempAttrEffectType)row.AttrType, Value = attr.Value, Param = [.. row.AttrParams] };
            if (IsPlain(info.EffectType, info.LogicType))
                ById[info.Id] = info;
            else
                Set(info);
            // In a replacement the callbacks wait until all entries are in, so that none sees half
            // a set. Otherwise each is called right after its own entry, when later ones of the
            // same collection are still missing.
            if (!isReplaced)
                changedCallbacks.GetValueOrDefault((info.EffectType, info.LogicType))?.Invoke();
        }
        // Also who heard of what is gone.
        if (isReplaced)
            foreach (var changed in changedCallbacks.Values)
                changed?.Invoke();
    }

    /// <summary>The sum of what holds for a skill, a tag or whatever the kind is about.</summary>
    public bool TryGetTempAttrByType(ETempAttrEffectType effectType, ETempAttrType logicType, int param, out int value)
    {
        value = 0;
        if (!ByType.TryGetValue(effectType, out var kinds) || !kinds.TryGetValue(logicType, out var infos))
            return false;
        // Kept apart from the sum, which may be 0 although something was found: 5 and -5 give true
        // with 0.
        var isFound = false;
        // Global entries count whatever param is; others only if it is among their Param. With
        // param 7, entries of 10 for [7] and 20 for [8, 9] give 10.
        foreach (var info in infos)
            if (logicType == ETempAttrType.TempAttrGlobal || info.Param.Contains(param))
                (isFound, value) = (true, value + info.Value);
        return isFound;
    }

    /// <returns>0 without any</returns>
    public float GetTempAttrByType(ETempAttrEffectType effectType, ETempAttrType logicType, int param) =>
        TryGetTempAttrByType(effectType, logicType, param, out var value) ? value : 0;

    /// <summary>The same for all kinds together.</summary>
    public int GetTempAttrTotalValue(ETempAttrEffectType effectType, int param)
    {
        // The one param is held against the entries of each kind: a global 10 and a 5 whose Param
        // contains it make 15.
        var total = 0;
        if (ByType.TryGetValue(effectType, out var kinds))
            foreach (var (kind, _) in kinds)
                total += TryGetTempAttrByType(effectType, kind, param, out var value) ? value : 0;
        return total;
    }

    public bool TryGetTempAttrById(long tempAttrConfigId, out int value)
    {
        var isFound = ById.TryGetValue(tempAttrConfigId, out var info);
        // Read on a miss too, when info is just a default; callers must go by the result.
        value = info.Value;
        return isFound;
    }

    /// <returns>0 without one</returns>
    public float GetTempAttrById(long tempAttrConfigId) => TryGetTempAttrById(tempAttrConfigId, out var value) ? value : 0;

    /// <param name="changed">called after each change; plain numbers have none</param>
    public void RegChangedCallback(ETempAttrEffectType effectType, ETempAttrType logicType, Action changed)
    {
        // Plain numbers are kept by id, so the pair of types would not tell which one changed. The
        // callback is not registered then, just an error logged.
        if (IsPlain(effectType, logicType))
            ZDebug.LogError("effectType =  ETempAttrEffectType.TempAttrVar && logicType = ETempAttrType.TempAttrGlobal , 应调用对应的重载函数，传入配置id");
        else
            changedCallbacks[(effectType, logicType)] = changedCallbacks.GetValueOrDefault((effectType, logicType)) + changed;
    }

    public void UnregChangedCallback(ETempAttrEffectType effectType, ETempAttrType logicType, Action changed)
    {
        // Takes away one registration, so what was registered twice must be taken away twice. A
        // pair that nobody registered for is ignored.
        if (changedCallbacks.TryGetValue((effectType, logicType), out var callbacks))
            changedCallbacks[(effectType, logicType)] = callbacks - changed;
    }

    static bool IsPlain(ETempAttrEffectType effectType, ETempAttrType logicType) =>
        effectType == ETempAttrEffectType.TempAttrVar && logicType == ETempAttrType.TempAttrGlobal;

    void Set(TempAttrInfo info)
    {
        if (!ByType.TryGetValue(info.EffectType, out var kinds))
            ByType.Add(info.EffectType, kinds = ZDictionary<ETempAttrType, ZList<TempAttrInfo>>.Rent(recyclePooledObj: true));
        if (!kinds.TryGetValue(info.LogicType, out var infos))
            kinds.Add(info.LogicType, infos = ZList<TempAttrInfo>.Rent());
        // The same id replaces its old entry instead of adding to it: id 3 with 10 and later with
        // 15 counts as 15, not 25.
        for (var i = 0; i < infos.Count; i++)
            if (infos[i].Id == info.Id)
            {
                infos[i] = info;
                return;
            }
        infos.Add(info);
    }
}
