using DAraz;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

// What is configured for the client exists while its cell is in view, in its own visual layer and, if it needs a trigger, while that
// is on.
partial class ZClientEntityMgr
{
    readonly HashSet<long> triggerEntitySet_ = [];

    /// <summary>Tells the grid of a new scene who belongs where.</summary>
    public void InitEntitiesCell(int sceneId)
    {
        var scenes = SceneConfigMgr.Instance;
        if (scenes.TryGetClientTableDictAllLayer(out var layers))
            foreach (var rows in layers.Values)
                initEntityCell(rows);
        if (scenes.TryGetClientTableIgnoreLayer(sceneId, out var everywhere))
            initEntityCell(everywhere);
    }

    internal void EnterView(long uuid)
    {
        if (!SceneConfigMgr.Instance.TryGetClientRow(uuid, out var row))
            RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
        else if (row.RefreshMode == ERefreshMode.EBase || row.RefreshMode == ERefreshMode.ETrigger && triggerEntitySet_.Contains(uuid))
            refresh(uuid, row, false);
    }

    internal void ExitView(long uuid) => RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);

    public void CreateClientEntityByTrigger(long uuid)
    {
        if (triggerEntitySet_.Add(uuid) && ZViewMgr.Instance.IsInView(uuid) && SceneConfigMgr.Instance.TryGetClientRow(uuid, out var row))
            refresh(uuid, row, true);
    }

    public void RemoveClientEntityByTrigger(long uuid)
    {
        if (triggerEntitySet_.Remove(uuid))
            RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
    }

    /// <returns>the uuid; 0 if this is no entity with a trigger</returns>
    public long CreateClientEntityLua(int entId, int entType)
    {
        var uuid = ZEntity.EntIdToUuid(entType, entId, isClient: true);
        if (!SceneConfigMgr.Instance.TryGetEntityRow(uuid, out var row, entId, EEntitySourceType.EntitySourceClient, false))
            ZDebug.LogError("entity not in EntityTable, entId={0}, entType={1}, sceneId={2}", entId, entType, SceneConfigMgr.Instance.CurrentSceneId);
        else if (row.RefreshMode != ERefreshMode.ETrigger)
            ZDebug.LogError("只允许创建RefreshMode为Trigger的前端实体，entId={0}, entType={1}, RefreshMode={2}", entId, entType, row.RefreshMode);
        else
        {
            CreateClientEntityByTrigger(uuid);
            return uuid;
        }
        return 0;
    }

    public void RemoveClientEntityLua(int entId, int entType) => RemoveClientEntityByTrigger(ZEntity.EntIdToUuid(entType, entId, isClient: true));

    public void CreateClientTriggerEntityGroupLua(int groupId) => forGroup(groupId, uuid => CreateClientEntityByTrigger(uuid));

    public void RemoveClientTriggerEntityGroupLua(int groupId) => forGroup(groupId, uuid => RemoveClientEntityByTrigger(uuid));

    public void OnVisualLayerChanged(int lastVisualLayerId, int curVisualLayerId)
    {
        if (lastVisualLayerId == curVisualLayerId)
            return;
        addEntityCache_.Clear();
        foreach (var uuid in clientEntityDic_.Keys)
            RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
        if (lastVisualLayerId != 0)
            triggerEntitySet_.RemoveWhere(uuid => SceneConfigMgr.Instance.TryGetEntityRowByUuid(uuid, out var row, EEntitySourceType.EntitySourceServer, false)
                && row.VisualLayer == lastVisualLayerId);
        foreach (var cell in ZViewMgr.Instance.NineCellList ?? [])
            cell.ForEach(uuid => ZEntityMgr.Instance.EnterView(uuid));
    }

    static void initEntityCell(IEnumerable<KeyValuePair<long, IEntityConfig>> rows)
    {
        foreach (var (uuid, row) in rows)
            ZViewMgr.Instance.InitCellUuid(
                uuid, row.CheckViewByGroup && SceneConfigMgr.Instance.TryGetGroupInfo(row.GroupId, out var group) ? group.Center : row.Position, row);
    }

    void refresh(long uuid, IEntityConfig row, bool isBorn)
    {
        if (!clientEntityDic_.ContainsKey(uuid))
            CreateClientEntity(row.EntId, row.EntType, isBorn: isBorn);
    }

    static void forGroup(int groupId, Action<long> change)
    {
        if (!SceneConfigMgr.Instance.TryGetClientTableSingleLayer(SceneConfigMgr.Instance.CurrentSceneId, ZWorld.Instance.VisualLayer, out var rows))
            return;
        foreach (var (uuid, row) in rows)
            if (row.GroupId == groupId && row.RefreshMode == ERefreshMode.ETrigger)
                change(uuid);
    }
}
