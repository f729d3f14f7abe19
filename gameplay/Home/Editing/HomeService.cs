/*
 * Carries out home editing by passing calls on to the services that own entities, selection and
 * edit data. Most changes to furniture go through only while editing, and coordinates are checked
 * for NaN first. A session starts with EnterEditState, previews and changes the chosen pieces,
 * then saves or cancels them, and ends with ExitEditState. The selection itself lives in the
 * entity service, which saving, cancelling and the check for unsaved changes all read.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class HomeService : ZSystemBase, IHomeService
{
    const int DoesNotFit = 2466;

    readonly IHomeDataService homeDataService_;
    readonly IEntityService entityService_;
    readonly ISceneService sceneService_;
    readonly IHouseItemSelectService houseItemSelectService_;
    readonly IEntityPosCheck entityPosCheck_;
    readonly IPlayerEntityService playerEntityService_;
    readonly IHomeLocalDataService homeLocalDataService_;

    public HomeService(IHomeDataService homeDataService, IEntityService entityService, ISceneService sceneService, IHouseItemSelectService houseItemSelectService,
        IEntityPosCheck entityPosCheck, IPlayerEntityService playerEntityService, IHomeLocalDataService homeLocalDataService, ISubscriber<PlayerExitHomelandEditState> exits)
    {
        (homeDataService_, entityService_, sceneService_, houseItemSelectService_) = (homeDataService, entityService, sceneService, houseItemSelectService);
        (entityPosCheck_, playerEntityService_, homeLocalDataService_) = (entityPosCheck, playerEntityService, homeLocalDataService);
        // Editing can thus end by a message as well as by a direct call.
        exits.Subscribe(_ => ExitEditState()).DisposeWith(this);
    }

    /// <summary>
    /// Asked anew each time, as the data service owns the edit state.
    /// </summary>
    bool IsEditing => homeDataService_.CheckIsEditing(true);

    public void CreateEntity(int configId)
    {
        if (IsEditing)
            entityService_.CreateEntity(configId, homeDataService_.EditingHomeId);
    }

    public void DestroyEntity()
    {
        if (IsEditing)
            entityService_.DestroySelectEntities();
    }

    public void SelectEntities(long[] uuids)
    {
        if (IsEditing)
            entityService_.SelectEntities(uuids);
    }

    public void CancelSelectEntities()
    {
        if (IsEditing)
            entityService_.CancelSelectEntities();
    }

    /// <summary>
    /// Aims at the previewed position, which may differ from the saved one. It needs no edit state,
    /// only a known piece and a camera context.
    /// </summary>
    public void MoveCameraToEntity(long uuid)
    {
        if (entityService_.GetEntity(uuid, true) is { } item && CameraManager.Instance.StateMachineContext is { } camera)
            camera.HomeCameraPos = item.GetPreviewPosition();
    }

    public void GetDragControllerPosition(out float x, out float y, out float z) => entityService_.GetDragControllerPosition(out x, out y, out z);

    public void GetDragControllerRotation(out float x, out float y, out float z) => entityService_.GetDragControllerRotation(out x, out y, out z);

    public void PreviewMoveEntity(long uuid, float x, float y, float z)
    {
        // The number check comes first, so a NaN is logged even when nobody is editing.
        if (IsNumber("PreviewMoveEntity position is NaN, x={0}, y={1}, z={2}", x, y, z) && IsEditing)
            entityService_.PreviewMoveEntity(uuid, x, y, z);
    }

    public void PreviewRotateEntity(long uuid, float x, float y, float z)
    {
        if (IsNumber("PreviewRotateEntity rotation is NaN, x={0}, y={1}, z={2}", x, y, z) && IsEditing)
            entityService_.PreviewRotateEntity(uuid, x, y, z);
    }

    public void SetIsDrag(bool isDrag)
    {
        if (IsEditing)
            entityService_.SetIsDrag(isDrag);
    }

    public void SetDragControllerPosition(float x, float y, float z)
    {
        if (IsNumber("drag controller position is NaN, x={0}, y={1}, z={2}", x, y, z) && IsEditing)
            entityService_.SetDragControllerPosition(x, y, z);
    }

    public void SetDragControllerRotation(float x, float y, float z)
    {
        if (IsNumber("drag controller rotation is NaN, x={0}, y={1}, z={2}", x, y, z) && IsEditing)
            entityService_.SetDragControllerRotation(x, y, z);
    }

    public bool EnterEditState(long homeId, int landId)
    {
        var stage = sceneService_.GetCurStage();
        // The && binds tighter than the ||. A community needs a home id, and a homeland needs a
        // housing type config but accepts home id 0. Other stages are let through.
        if (homeId == 0 && stage == EStageType.CommunityDungeon || stage == EStageType.HomelandDungeon && sceneService_.GetHousingTypeConfig() == null)
            return false;
        homeDataService_.SetIsEditing(true, homeId, landId);
        return true;
    }

    /// <summary>
    /// Not guarded by IsEditing, so it also runs when the exit message comes while nothing is
    /// edited.
    /// </summary>
    public void ExitEditState()
    {
        homeDataService_.SetIsEditing(false, 0, 0);
        entityService_.OnExitEditState();
        houseItemSelectService_.Clear();
    }

    /// <summary>
    /// All chosen pieces are checked before anything is handed over, so a single misfit stops the
    /// whole save. With nothing chosen, the result is that of SaveSelectEntities.
    /// </summary>
    public bool SaveEditingData()
    {
        if (!IsEditing)
            return false;
        foreach (var uuid in entityService_.SelectedEntitySet)
        {
            // What goes may have stood anywhere.
            if (entityService_.GetEntity(uuid, true) is not { } item || item.GetEntityState() == EEntityState.Destroyed)
                continue;
            // Tests the previewed place and rotation, since these are what the player wants to
            // keep.
            if (!entityPosCheck_.Check(item, item.GetPreviewPosition(), item.GetPreviewRotation()))
            {
                CallLuaBridge.ShowTips(DoesNotFit);
                return false;
            }
            // Refuses without a tip, unlike the check of the place.
            if (IsModelColliding(uuid))
                return false;
        }
        return homeDataService_.SaveSelectEntities();
    }

    /// <summary>
    /// Leaves the edit state as it is; only the chosen pieces are put back or destroyed.
    /// </summary>
    public void CancelEdit()
    {
        if (!IsEditing)
            return;
        // Loops over a copy, because destroying a piece can change the selection, and a set that
        // changes while it is enumerated throws.
        foreach (var uuid in entityService_.SelectedEntitySet.ToArray())
            if (entityService_.GetEntity(uuid, true) is { } item)
            {
                // A server uuid of 0 marks a piece that was never saved, so there is no place to
                // return it to.
                if (item.GetServerUuid() != 0)
                    entityService_.ResetEntityPreview(uuid);
                else
                    entityService_.DestroyEntity(uuid);
            }
    }

    public bool HasRemoved() => homeDataService_.HasRemoved;

    public void RestoreRemoved() => homeDataService_.RestoreRemoved();

    /// <summary>
    /// False for an unknown piece, for a model of another kind, and for pieces whose edit type
    /// allows collisions; only then is the model asked.
    /// </summary>
    public bool IsModelColliding(long uuid) => entityService_.GetEntity(uuid, true) is { Model: ZModelHouseItem model } item
        && !item.GetEditType().HasFlag(EHouseItemEditType.CanCollideModel) && model.GetModelIsColliding();

    public bool IsHanging(long uuid) => entityService_.IsHanging(uuid);

    public void SetAdsorbSurfaceType(EAdsorbSurfaceType type) => playerEntityService_.PlayerEntity?.SetAdsorbSurfaceType(type);

    public LuaTable? GetHouseItemList(long homeId)
    {
        if (!entityService_.HouseItemDict.TryGetValue(homeId, out var items) || LuaClient.GetMainState() is not { } scripts)
            return null;
        var list = scripts.NewTable<LuaTable>();
        // Uuids whose entity is not found are left out, so the table can be shorter than the
        // home's list.
        foreach (var uuid in items)
            if (entityService_.GetEntity(uuid, false) is { } item)
                list.Set($"{uuid}", item.GetAttr<int>(EAttrType.AttrId));
        return list;
    }

    public Structure? GetHouseItemStructure(long uuid) => entityService_.GetHouseItemStructure(uuid);

    /// <summary>
    /// Goes straight to the renderer, as the lamp previews do, without a check for editing.
    /// </summary>
    public void InitHomelandDecorationInfo(HomelandDecorationInfo? info) => HouseRenderMgr.Instance.InitHomelandDecorationInfo(info);

    public void PreviewLampLightLevel(float level) => HouseRenderMgr.Instance.PreviewLampLightLevel(level);

    public void PreviewLampLightColor(int h, int s, int v) => HouseRenderMgr.Instance.PreviewLampLightColor(h, s, v);

    /// <summary>
    /// Adds up the counts of all players, so 2 and 3 give 5. Without a structure, farmland or
    /// players it is 0.
    /// </summary>
    public int GetFarmlandPickUpCount(long uuid)
    {
        var sum = 0;
        if (entityService_.GetHouseItemStructure(uuid)?.FarmlandInfo?.PickUpPlayers is { } players)
            foreach (var count in players.Values)
                sum += count;
        return sum;
    }

    public bool TrySelectByStartEnd(Vector2 start, Vector2 end) => houseItemSelectService_.TrySelectByStartEnd(start, end);

    /// <summary>
    /// Null when not editing, and also when an original is unknown or a copy finds no place.
    /// </summary>
    public ZList<long>? CopyEntity(long[] uuids) => IsEditing ? entityService_.CopyEntity(uuids, homeDataService_.EditingHomeId) : null;

    /// <summary>
    /// One chosen piece marked NotUpdated is enough. The move and rotate commands set that mark
    /// when they are executed.
    /// </summary>
    public bool IsSelectEntityNeedSave()
    {
        if (homeDataService_.CheckIsEditing(false))
            foreach (var uuid in entityService_.SelectedEntitySet)
                if (entityService_.GetEntity(uuid, false)?.GetHomeServerUpdateState() == EntityServerUpdateState.NotUpdated)
                    return true;
        return false;
    }

    public void SaveLocalData() => homeLocalDataService_.SaveLocalData();

    public void LoadLocalData() => homeLocalDataService_.LoadLocalData();

    public void CommunityItemUpdate() => GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeHasPollen, 0));

    static bool IsNumber(string otherwise, float x, float y, float z)
    {
        // A NaN in any part makes the sum NaN, so one test usually settles it. Opposite infinities
        // also sum to NaN though neither is one, hence the second look at each part. So 1, NaN, 2
        // is refused, while infinities pass.
        if (!float.IsNaN(x + y + z) || !float.IsNaN(x) && !float.IsNaN(y) && !float.IsNaN(z))
            return true;
        ZDebug.LogError(otherwise, x, y, z);
        return false;
    }
}
