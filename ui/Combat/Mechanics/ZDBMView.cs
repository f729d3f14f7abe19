/*
 * Keeps one DBMItem object per entry of DBMMgr's dictionary. Each DBMViewDataChanged event, and
 * each enabling, runs updateSkillCDData: it drops items whose entry is gone, hands new data to the
 * loaded ones and starts createDBMTmplet for the rest. Loading is asynchronous, so dbmItemDict_
 * may hold entries that have no object yet.
 */
using Orvex.Core;
using Orvex.ZGame;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Shows a countdown for each thing that great enemies are about to do. Hidden, it forgets them all.</summary>
public sealed class ZDBMView : VeltBehaviour
{
    [SerializeField] Transform? node_dbm_;
    [SerializeField] ZUiTmpletCacheData? tmplet_cache_;

    readonly ZEventHandler eventHandler_;
    readonly Dictionary<int, HeldObject> dbmItemDict_ = [];
    string dbmTmpletPath_ = "";

    public ZDBMView() => eventHandler_ = new(updateSkillCDData);

    static Dictionary<int, DBMDataInfo> Announced => DBMMgr.Instance.DbmInfoDict;

    protected override void OnEnable()
    {
        // Chosen before the first update below, since createDBMTmplet loads from this path.
        dbmTmpletPath_ = tmplet_cache_?.GetString(GameContext.IsPlayInPCMode ? "skill_cd_pc_tmplet" : "skill_cd_tmplet") ?? "";
        ZWorld.Instance.RegWorldEvent(EEventLocalType.DBMViewDataChanged, eventHandler_);
        updateSkillCDData();
    }

    protected override void OnDisable()
    {
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.DBMViewDataChanged, eventHandler_);
        // Emptied before releaseDBMItem, which keeps the items that are still announced.
        if (DBMMgr.IsCreated)
            Announced.Clear();
        releaseDBMItem();
    }

    void updateSkillCDData()
    {
        releaseDBMItem();
        foreach (var (id, mechanic) in Announced)
            if (!dbmItemDict_.TryGetValue(id, out var item))
                createDBMTmplet(dbmItemDict_[id] = new() { Parent = node_dbm_ }, id).Forget();
            else
                item.Value?.GetComponent<DBMItem>()?.SetDBMData(mechanic);
    }

    void releaseDBMItem()
    {
        // Relies on .NET's Dictionary allowing Remove during its own enumeration.
        foreach (var (id, item) in dbmItemDict_)
            if (!DBMMgr.IsCreated || !Announced.ContainsKey(id))
            {
                item.Value?.GetComponent<DBMItem>()?.SetIsDead();
                item.Release();
                dbmItemDict_.Remove(id);
            }
    }

    async VeltTask createDBMTmplet(HeldObject item, int dbmId)
    {
        try
        {
            // An overtaken load leaves dbmItemDict_ alone; only a failed one goes on to the
            // removal at the end.
            if (await item.Load(dbmTmpletPath_) == HeldLoad.Overtaken)
                return;
            if (item.Value is { } shown)
            {
                shown.Transform.LocalScale = Vector3.One;
                // Looked up only now, so an announcement renewed during the load is shown with its
                // latest data.
                if (Announced.TryGetValue(dbmId, out var mechanic))
                    shown.GetComponent<DBMItem>()?.SetDBMData(mechanic);
                return;
            }
            ZDebug.LogError("Failed to create instance for DbmId: {0}", dbmId);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        // Reached after a failed load or an exception; without the entry, the next update tries
        // again.
        dbmItemDict_.Remove(dbmId);
    }
}
