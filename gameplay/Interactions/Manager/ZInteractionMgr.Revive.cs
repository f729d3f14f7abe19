using Halvor;
using Halvor.Table;
using System.Diagnostics.CodeAnalysis;
using Zproto;

namespace Orvex.ZGame;

// Where and how often others may help the dead up.
partial class ZInteractionMgr
{
    const int HelpedByOthers = 5, LimitKind = 2;
    const float Whole = 10000;

    /// <summary>By the rule, how often it was used in this dungeon.</summary>
    readonly Dictionary<int, int> reviveDict_ = [];

    public void UpdateReviveInfo(IEnumerable<KeyValuePair<int, int>>? reviveInfo)
    {
        reviveDict_.Clear();
        foreach (var (id, count) in reviveInfo ?? [])
            reviveDict_[id] = count;
    }

    public int GetReviveCntBytId(int reviveId) => reviveDict_.GetValueOrDefault(reviveId);

    /// <param name="byReviveTime">seconds until somebody may help; -1 where nobody can</param>
    public bool TryGetReviveConfig(ZEntity? host, out float byReviveTime, [NotNullWhen(true)] out ReviveTableBase? row)
    {
        row = null;
        // The first rule of a dungeon holds, or else the last one of the place.
        foreach (var id in dungeonDataService_.GetReviveIds() ?? [])
            row ??= RuleOfHelp(id);
        if (row == null)
            foreach (var id in RulesOfPlace())
                row = RuleOfHelp(id) ?? row;
        byReviveTime = row?.CountDown ?? -1;
        if (row != null && host != null)
            byReviveTime *= 1 - host.GetAttr<int>(EAttrType.AttrReviveTimeConsumePCT) / Whole;
        return row != null;
    }

    public bool IsReviveCntEnough(ZEntity? host)
    {
        if (host == null || !TryGetReviveConfig(host, out _, out var row))
            return false;
        var most = 0;
        for (var i = 0; i < row.ReviveCount.Length; i++)
            if (row.ReviveCount[i] is [LimitKind, var count, ..])
                most = count;
        return most == 0 || GetReviveCntBytId(row.Id) < most;
    }

    /// <summary>False where the dungeon's own rules let nobody help.</summary>
    public bool IsDungeonCanRevive()
    {
        var rules = dungeonDataService_.GetReviveIds() ?? [];
        foreach (var id in rules)
            if (RuleOfHelp(id) != null)
                return true;
        return rules.Count == 0;
    }

    static ReviveTableBase? RuleOfHelp(int id) => ReviveTableBase.Rows.TryGetValue(id, out var rule) && rule.Type == HelpedByOthers ? rule : null;

    static Int32Array RulesOfPlace() => ZWorld.Instance.VisualLayer > 0
        ? VisualLayerBase.Rows.TryGetValue(ZWorld.Instance.VisualLayer, out var layer) ? layer.ReviveTableId : Int32Array.Empty
        : SceneTableBase.Rows.TryGetValue(SceneMgr.Instance.SceneId, out var scene, false) ? scene.ReviveTableId : Int32Array.Empty;
}
