/*
 * Builds one entity from its waiting data, or returns null if it cannot or should not exist.
 * create finds the configuration row and the object state, then makes the entity without
 * initialising it. configure sets what placed and summoned entities share; after that place takes
 * layer, camp and position from the row, while inherit takes layer and camp from the summoner and
 * the position from the data. Init comes last, and an entity that fails on the way is recycled.
 */
using DAraz;
using Orvex.ZGame.Home;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// What an entity of the client is made with: its configuration, and for a summoned one what its summoner has.
partial class ZClientEntityMgr
{
    /// <summary>Marks where paths lead; it is nothing to be seen.</summary>
    const int NavigationRange = 1024;

    static ZEntity? create(in ClientEntityData data)
    {
        var isSummon = data.SummonerUuid != 0;
        // A summoned entity must carry a position: it is read here and in inherit without a check
        // for null. The view matters only if the summoner asked for it.
        if (isSummon && data.CheckInView && !ZViewMgr.Instance.IsInView(data.Pos!.Value, false, false))
            return null;
        var sceneId = SceneConfigMgr.Instance.CurrentSceneId;
        // A summoned entity is not in the tables under its own uuid, so its row is found by its
        // template; a placed one is found by its own uuid.
        var cfgUuid = isSummon ? ZEntity.BaseIdToUuid(data.EntType, data.ConfigId) : data.Uuid;
        if (!SceneConfigMgr.Instance.TryGetEntityRow(cfgUuid, out var row, data.EntId, data.SourceType, false))
        {
            ZDebug.LogError($"entity not in EntityTable, entId={data.EntId}, entType={data.EntType}, sceneId={sceneId}, configId={data.ConfigId}");
            return null;
        }
        if (row.DataType == NavigationRange)
        {
            ZDebug.LogError($"用于框navmesh范围的实体被造出来了，请策划检查！建议从工具层面解决:entId={data.EntId}, entType={data.EntType}, sourceType={data.SourceType}, sceneId={sceneId}");
            return null;
        }
        var objState = stateOf(data, row);
        // A state for which the row yields no logical state does not stop the creation.
        if (row.TryGetLogicObjStateEnum(objState, out var state) && state is EObjStateEnum.EObjStateInvalid or EObjStateEnum.EObjStateNotVisible)
            return null;
        var entity = ZEntityCreator.CreateEntity(
            data.Uuid, data.EntType, baseId: row.Id, entId: row.EntId, sourceType: data.SourceType, init: false);
        if (entity == null)
            return null;
        // The order matters: each step runs only if the one before succeeded, and Init must find
        // the attributes set. Any false leads to Recycle below.
        if (configure(entity, row, data, objState) && (isSummon ? inherit(entity, data) : place(entity, row, data)) && entity.Init())
            return entity;
        entity.Recycle();
        return null;
    }

    /// <summary>
    /// An object whose state the server keeps starts in the state the server holds for it, not in
    /// the default of its row.
    /// </summary>
    static int stateOf(in ClientEntityData data, IEntityConfig row) =>
        data.SourceType == EEntitySourceType.EntitySourceClient ? row.DefaultState : ServerStateEntityMgr.Instance.GetServerStateData(data.Uuid, row).ObjState;

    static bool configure(ZEntity entity, IEntityConfig row, in ClientEntityData data, int objState)
    {
        // Without this component there is nowhere to keep the object state, so the entity is given
        // up.
        if (!entity.PureComponents.Has<AttrObjStateComponent>())
        {
            ZDebug.LogError("该类实体不支持前端创建，没有AttrObjStateComponent组件, entId={0}, entType={1}, sceneId={2}",
                data.EntId, data.EntType, SceneConfigMgr.Instance.CurrentSceneId);
            return false;
        }
        entity.PureComponents.Get<AttrObjStateComponent>().State = objState;
        if (entity.EntType == EEntityType.EntZone)
        {
            entity.SetAttr(EAttrType.AttrShape, row.Shape);
            entity.SetAttr(EAttrType.AttrDataType, row.DataType);
            entity.SetAttr(EAttrType.AttrZoneParam, row.ZoneParam);
        }
        // Zero or less means that the row does not override the scale.
        if (row.OverrideScale > 0)
        {
            entity.SetAttr(EAttrType.AttrScale, row.OverrideScale);
            entity.SetAttrScale(row.OverrideScale, WriteNotify.No);
        }
        if (data.IsBorn)
            entity.SetAttr(EAttrType.AttrState, (int)EActorState.ActorStateBorn);
        entity.SetAttr(EAttrType.AttrVisualLayerUid, row.VisualLayer);
        entity.SetAttr(EAttrLocalType.EAiConfigFile, row.AIConfigFile ?? "");
        entity.SetAttr(EAttrLocalType.EAiIsEnabled, row.IsAiEnabled);
        entity.SetLocalAttrIsIndependentView(row.IsIndependentView);
        entity.SetLocalAttrClientFarCull(row.ClientFarCull);
        // Uses the same centre under which initEntityCell registers such a row in the grid, so
        // both must follow the same group data.
        if (row.CheckViewByGroup && row.GroupId != 0 && entity.PureComponents.Has<EntityGroupCenterComponent>()
            && SceneConfigMgr.Instance.TryGetGroupInfo(row.GroupId, out var group))
            entity.PureComponents.Get<EntityGroupCenterComponent>() = new() { HasGroupCenter = true, GroupId = row.GroupId, Count = group.Count, Center = group.Center };
        return true;
    }

    /// <summary>
    /// Cannot fail; it returns true to fit into the chain in create, where inherit can.
    /// </summary>
    static bool place(ZEntity entity, IEntityConfig row, in ClientEntityData data)
    {
        entity.SetAttr(EAttrType.AttrLayer, row.SpaceLayerIndex);
        entity.SetCampId(row.CampId, WriteNotify.No);
        // A position handed over, such as one drawn in a zone, goes before the configured one.
        stand(entity, data.Pos ?? getRefreshPos(row), row.Rotation);
        return true;
    }

    /// <summary>Objects of which the server keeps the state may stand at one of several points, or anywhere in a ring.</summary>
    static Vector3 getRefreshPos(IEntityConfig row)
    {
        if (row.SourceType == EEntitySourceType.EntitySourceClient || row.RefreshPosition is not { Length: > 0 } refresh)
            return row.Position;
        switch ((RefreshPositionType)refresh[0])
        {
            // The first number is the kind, then come triples. Seven numbers hold (7 - 1) / 3 = 2
            // points, which start at index 1 or 4; an incomplete triple at the end is ignored.
            case RefreshPositionType.MultiPoints when refresh.Length >= 4:
                var point = 1 + 3 * Random.Shared.Next((refresh.Length - 1) / 3);
                return new(refresh[point], refresh[point + 1], refresh[point + 2]);
            // Holds the kind, then the two distances. With 2 and 6, a draw of 0.5 for the distance
            // and an angle of 0 give a place 4 along X from the row's position.
            case RefreshPositionType.Range when refresh.Length >= 3:
                var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
                var distance = float.Lerp(refresh[1], refresh[2], Random.Shared.NextSingle());
                var place = row.Position + new Vector3(distance * cos, 0, distance * sin);
                // Where no ground is found, the configured position is used instead of the drawn
                // one.
                return row.IsNotGround ? place : ZPhysics.TryGetGroundStickPoint(place, out var ground, true) ? ground : row.Position;
            default:
                return row.Position;
        }
    }

    static bool inherit(ZEntity entity, in ClientEntityData data)
    {
        entity.SetAttr(EAttrType.AttrTopSummonerId, data.SummonerUuid);
        // The summoner may be gone by now; then there is no layer or camp to take, and create
        // recycles the entity.
        if (ZEntityMgr.Instance.GetEntity(data.SummonerUuid) is not { } summoner)
            return false;
        entity.SetAttr(EAttrType.AttrLayer, summoner.GetAttr<int>(EAttrType.AttrLayer));
        entity.SetCampId(summoner.GetCampId(), WriteNotify.No);
        stand(entity, data.Pos!.Value, data.Rot.EulerAngles);
        if (entity is HouseItemEnt item && data.Home is { } home)
            furnish(item, home);
        return true;
    }

    /// <summary>
    /// A piece that the server does not know yet goes by its own entity uuid as client uuid, has no
    /// group and is marked as not updated. A known one keeps the ids handed over.
    /// </summary>
    static void furnish(HouseItemEnt item, in HomeEntityData home)
    {
        var isKnown = home.ServerUuid > 0;
        item.SetHomeId(home.HomeId);
        item.SetServerUuId(isKnown ? home.ServerUuid : 0);
        item.SetClientUuId(isKnown ? home.ClientUuid : item.Uuid);
        item.SetGroupId(isKnown ? home.GroupId : 0);
        item.SetHomeServerUpdateState(isKnown ? EntityServerUpdateState.Updated : EntityServerUpdateState.NotUpdated);
    }

    /// <summary>
    /// Sets the target to the same place and angles, so that the entity starts with nowhere to go.
    /// Whoever wants another target must set it afterwards.
    /// </summary>
    static void stand(ZEntity entity, Vector3 position, Vector3 angles)
    {
        entity.SetAttrPos(position, WriteNotify.No);
        entity.SetAttrDir(angles, WriteNotify.No);
        entity.SetLocalAttrVirtualPos(position);
        entity.SetLocalAttrVirtualRot(Quaternion.Euler(angles));
        entity.SetAttrTargetPos(position, WriteNotify.No);
        entity.SetAttrTargetDir(angles, WriteNotify.No);
    }

    /// <summary>
    /// Configured numbers are cast to these values (0, 1, 2), so their order must stay. Origin has
    /// no case of its own and ends at the configured position.
    /// </summary>
    enum RefreshPositionType
    {
        Origin,
        Range,
        MultiPoints,
    }
}
