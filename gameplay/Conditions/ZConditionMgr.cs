using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells whether what tables ask for is so.</summary>
public sealed class ZConditionMgr : ZSingleton<ZConditionMgr>, IConditionMgr, ILifecycle
{
    readonly Dictionary<int, IZCondition> conditions = new(64);

    public void Init() { }

    public void UnInit() => conditions.Clear();

    public void AddConditionCheck(EGlobalConditionType type, IZCondition condition)
    {
        if (!conditions.TryAdd((int)type, condition))
            ZDebug.LogError("duplicate condition type {0}", type);
    }

    /// <summary>Whose changes may change the answer of this type.</summary>
    public EConditionEventType GetConditionEventType(EGlobalConditionType type) => conditions.GetValueOrDefault((int)type)?.ConditionEventType ?? EConditionEventType.None;

    /// <summary>Whether all conditions of a list are met.</summary>
    /// <param name="showTips">tells the player about the first that is not</param>
    public bool CheckConditions(Int32Table? list, long uuid, bool showTips)
    {
        for (var i = 0; i < (list?.Length ?? 0); i++)
            if (!CheckSingleCondition(list![i], uuid, 0, showTips))
                return false;
        return true;
    }

    /// <summary>A type that nobody knows holds nothing up.</summary>
    /// <param name="first">where in the row the condition begins</param>
    public bool CheckSingleCondition(TableArray<int> row, long uuid, int first, bool showTips)
    {
        if (first == row.Length)
            return true;
        if (!conditions.TryGetValue(row[first], out var condition))
        {
            ZDebug.LogError($"[ZConditionMgr]CheckType:{row[first]} is not exist, uuid={uuid}, scene={SceneMgr.Instance.SceneId}, "
                + $"entId={ZEntity.UuidToEntId(uuid)}, entType={ZEntity.UuidToEntType(uuid)}");
            return true;
        }
        if (condition.Check(row, uuid, first))
            return true;
        if (!showTips || LuaClient.Instance == null || !ConditionTableBase.Rows.TryGetValue(row[first], out var told, false) || told.FailureMessage == 0)
            return false;
        using var tips = condition.TipsOf(row, first);
        CallLuaBridge.ShowTips(told.FailureMessage, tips);
        return false;
    }
}
