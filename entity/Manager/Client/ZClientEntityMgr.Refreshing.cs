/*
 * Keeps the configured entities in step with view, conditions, triggers, server states and visual
 * layer. InitEntitiesCell registers the rows in the grid; after that each change finds the row and
 * ends in refresh, which either removes the entity or asks for its creation. triggerEntitySet_
 * remembers which triggers are on even while their entities are out of view, so that EnterView can
 * bring them back. A change of visual layer empties the queues, removes what exists and enters
 * everything in view anew.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

// What is configured for the client exists while its cell is in view, in its own visual layer, as long as its conditions hold, its
// trigger is on and the server has it in a state to be seen.
partial class ZClientEntityMgr
{
    /// <summary>
    /// Uuids whose trigger is on, whether or not the entity exists. Leaving the view does not take
    /// them out.
    /// </summary>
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
        if (scenes.TryGetServerStateEntityTableDictAllLayer(out layers))
            foreach (var rows in layers.Values)
                initEntityCell(rows);
        if (scenes.TryGetServerStateEntityTableIgnoreLayer(sceneId, out everywhere))
            initEntityCell(everywhere);
        // A scene that shares its parent's data also gets the parent's rows with server state,
        // from layer 0 and from those without a layer, but not the parent's client rows.
        if (!SceneTableBase.Rows.TryGetValue(sceneId, out var scene, false) || scene is not { ParentId: > 0 and var parent, IsShareParentSceneData: true })
            return;
        if (scenes.TryServerStateEntityTableSingleLayer(parent, 0, out everywhere))
            initEntityCell(everywhere);
        if (scenes.TryGetServerStateEntityTableIgnoreLayer(parent, out everywhere))
            initEntityCell(everywhere);
    }

    internal void EnterView(long uuid)
    {
        // An entity that comes from the server is not governed by the rows here, so it is left
        // alone.
        if (ZEntityMgr.Instance.GetEntity(uuid) is { SourceType: EEntitySourceType.EntitySourceServer })
            return;
        // Without a row nothing says that the entity should exist, so whatever has this uuid is
        // removed.
        if (TryGetRow(uuid) is { } row)
            tryRefreshSingleEntity(uuid, row);
        else
            RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
    }

    internal void ExitView(long uuid) => RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);

    /// <summary>Something that conditions of this type ask for may have changed.</summary>
    public void RefreshByCondition(EGlobalConditionType conditionType)
    {
        if (SceneConfigMgr.Instance.ConditionUuidSet is { } sets && sets.TryGetValue(conditionType, out var concerned))
            RefreshConcerned(concerned);
    }

    /// <summary>Apart, since most conditions concern nobody and come often.</summary>
    void RefreshConcerned(ZHashSet<long> concerned) => forEachInView(uuid =>
    {
        // Passes true for isBorn, since the entity appears before the player's eyes; one that
        // merely comes into view gets false. Conditions no longer met lead to removal.
        if (concerned.Contains(uuid) && TryGetRow(uuid) is { } row)
            refresh(uuid, row, areConditionsMet(uuid, row), true);
    });

    /// <summary>The server has told a new state of an object that may or may not exist here.</summary>
    public void OnEntityServerStateDataChanged(long uuid, int objState)
    {
        // An existing entity takes the new state itself and its watchers are notified at once; the
        // world event below is raised only when there was no entity to tell.
        if (TryGetEntity(uuid, out var entity))
        {
            using var state = entity.PureComponents.Write<AttrObjStateComponent>(WriteNotify.Now);
            state.Value.State = objState;
            return;
        }
        // The old state may have kept the object from being made, so the new one is a reason to
        // try again.
        if (TryGetRow(uuid) is { } row)
            tryRefreshSingleEntity(uuid, row);
        ZWorld.Instance.SetWorldAttr(EAttrLocalType.EEventObjStateChanged, true, true);
    }

    public void CreateClientEntityByTrigger(long uuid)
    {
        // A trigger that is on already does nothing more. Out of view the uuid is only remembered,
        // and EnterView creates the entity later.
        if (triggerEntitySet_.Add(uuid) && SceneConfigMgr.Instance.TryGetClientRow(uuid, out var row) && ZViewMgr.Instance.IsInView(uuid))
            refresh(uuid, row, true, true);
    }

    public void RemoveClientEntityByTrigger(long uuid)
    {
        // Removes only what a trigger had switched on; a uuid that is not in the set is left
        // untouched.
        if (triggerEntitySet_.Remove(uuid))
            RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
    }

    /// <returns>the uuid; 0 if this is no entity with a trigger</returns>
    public long CreateClientEntityLua(int entId, int entType)
    {
        var uuid = ZEntity.EntIdToUuid(entType, entId, isClient: true);
        if (!SceneConfigMgr.Instance.TryGetEntityRow(uuid, out var row, entId, EEntitySourceType.EntitySourceClient, false))
            ZDebug.LogError($"entity not in EntityTable, entId={entId}, entType={entType}, sceneId={SceneConfigMgr.Instance.CurrentSceneId}, sourceType={EEntitySourceType.EntitySourceClient}");
        else if (row.RefreshMode != ERefreshMode.ETrigger)
            ZDebug.LogError("只允许创建RefreshMode为Trigger的前端实体，entId={0}, entType={1}, RefreshMode={2}", entId, entType, row.RefreshMode);
        else
        {
            // The uuid is returned even if the entity is out of view or its trigger was on before,
            // so it does not prove that the entity exists.
            CreateClientEntityByTrigger(uuid);
            return uuid;
        }
        return 0;
    }

    public void RemoveClientEntityLua(int entId, int entType) => RemoveClientEntityByTrigger(ZEntity.EntIdToUuid(entType, entId, isClient: true));

    public void CreateClientTriggerEntityGroupLua(int groupId) => forGroup(groupId, CreateClientEntityByTrigger);

    public void RemoveClientTriggerEntityGroupLua(int groupId) => forGroup(groupId, RemoveClientEntityByTrigger);

    public void OnVisualLayerChanged(int lastVisualLayerId, int curVisualLayerId)
    {
        if (lastVisualLayerId == curVisualLayerId)
            return;
        // The queues go first, so that nothing ordered for the old layer is made in the new one.
        addEntityCache_.Clear();
        addBulletCache_.Clear();
        RandomCreateSceneObjectMgr.Instance.Clear();
        foreach (var uuid in clientEntityDic_.Keys)
            RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
        // Must come before the view is entered again, because tryRefreshSingleEntity asks this
        // set. Triggers of rows in other layers stay on.
        if (lastVisualLayerId != 0)
            triggerEntitySet_.RemoveWhere(uuid => SceneConfigMgr.Instance.TryGetEntityRowByUuid(uuid, out var row, EEntitySourceType.EntitySourceServer, false)
                && row.VisualLayer == lastVisualLayerId);
        forEachInView(ZEntityMgr.Instance.EnterView);
    }

    static void initEntityCell(IEnumerable<KeyValuePair<long, IEntityConfig>> rows)
    {
        // Rows seen by group are registered at the centre of their group, so that its members
        // share one point in the grid.
        foreach (var (uuid, row) in rows)
            ZViewMgr.Instance.InitCellUuid(
                uuid, row.CheckViewByGroup && SceneConfigMgr.Instance.TryGetGroupInfo(row.GroupId, out var group) ? group.Center : getRefreshPos(row), row);
    }

    /// <summary>
    /// Client rows go before rows with server state; null if neither table knows the uuid.
    /// </summary>
    static IEntityConfig? TryGetRow(long uuid) =>
        SceneConfigMgr.Instance.TryGetClientRow(uuid, out var row) || SceneConfigMgr.Instance.TryGetServerStateEntityRow(uuid, out row) ? row : null;

    void tryRefreshSingleEntity(long uuid, IEntityConfig row)
    {
        // A trigger that is off leads to no call at all, while unmet conditions reach refresh and
        // remove the entity.
        switch (row.RefreshMode)
        {
            case ERefreshMode.EBase:
                refresh(uuid, row, true, false);
                break;
            case ERefreshMode.ECondition:
                refresh(uuid, row, areConditionsMet(uuid, row), false);
                break;
            case ERefreshMode.ETrigger when triggerEntitySet_.Contains(uuid) && ZViewMgr.Instance.IsInView(uuid):
                refresh(uuid, row, true, false);
                break;
        }
    }

    /// <summary>Without any condition there is nothing that could be met.</summary>
    static bool areConditionsMet(long uuid, IEntityConfig row) =>
        row.RefreshCondition is { Length: > 0 } conditions && ZConditionMgr.Instance.CheckConditions(conditions, uuid, false);

    /// <summary>
    /// Entities of the client skip the check of the server state. For example, a row with server
    /// state whose object is dead is removed even if isAdd is true. An entity that exists already
    /// is left as it is.
    /// </summary>
    void refresh(long uuid, IEntityConfig row, bool isAdd, bool isBorn)
    {
        if (!isAdd || row.SourceType != EEntitySourceType.EntitySourceClient && !canBeSeen(uuid, row))
            RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
        else if (!clientEntityDic_.ContainsKey(uuid))
            CreateClientEntity(row.EntId, row.EntType, row.SourceType, isBorn: isBorn);
    }

    /// <summary>
    /// Stricter than the check in create, which lets a dead state pass.
    /// </summary>
    static bool canBeSeen(long uuid, IEntityConfig row) =>
        SceneConfigMgr.Instance.GetObjStateEnum(ServerStateEntityMgr.Instance.GetServerStateData(uuid, row).ObjState, row)
            is not (EObjStateEnum.EObjStateInvalid or EObjStateEnum.EObjStateDead or EObjStateEnum.EObjStateNotVisible);

    /// <summary>What is called may change who is in view.</summary>
    static void forEachInView(Action<long> call)
    {
        // Without a list of cells nothing is called.
        foreach (var cell in ZViewMgr.Instance.NineCellList ?? [])
            cell.ForEach(call);
    }

    static void forGroup(int groupId, Action<long> change)
    {
        // Only client rows of the current scene and visual layer are reached, and of the group
        // only those with a trigger; its other members stay as they are.
        if (!SceneConfigMgr.Instance.TryGetClientTableSingleLayer(SceneConfigMgr.Instance.CurrentSceneId, ZWorld.Instance.VisualLayer, out var rows))
            return;
        foreach (var (uuid, row) in rows)
            if (row.GroupId == groupId && row.RefreshMode == ERefreshMode.ETrigger)
                change(uuid);
    }
}
