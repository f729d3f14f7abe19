/*
 * Holds the shared state of furniture editing: which pieces and groups are chosen, which pieces
 * belong to which home, and which houses are known. The constructor subscribes the handlers that
 * react to new pieces, models and houses, and Tick drives the touch gestures. OnExitEditState
 * undoes what was not saved, while Clear empties the books when a home or community scene is left
 * or the service is disposed.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed partial class EntityService : DisposableBase, IEntityService, ITickable
{
    const int MostCommands = 50;

    readonly ISceneService sceneService_;
    readonly IEntityPosCheck entityPosCheck_;
    readonly IPlayerEntityService playerEntityService_;
    readonly IHouseItemFuncService houseItemFuncService_;
    readonly IClientEntityMgr clientEntityMgr_;
    readonly IPublisher<EntitySelectEvent> selectPublisher_;
    /// <summary>
    /// Kept as a field because OnExitEditState walks it; the other two queries are only subscribed
    /// to in the constructor.
    /// </summary>
    readonly IPureEntityQuery<HouseItemDataComponent> items_;
    readonly CommandPool commands_ = new(MostCommands);
    /// <summary>
    /// By home id. onHouseCreated fills it, onHouseRemoved and Clear empty it, and structures can't
    /// be looked up for a home that is missing here.
    /// </summary>
    readonly Dictionary<long, HouseEnt> houses_ = [];

    public EntityService(ISceneService sceneService, IEntityPosCheck entityPosCheck, IPlayerEntityService playerEntityService, IHouseItemFuncService houseItemFuncService,
        IClientEntityMgr clientEntityMgr,
        IPureEntityQuery<HouseItemDataComponent> items, IPureEntityQuery<ModelDisplayComponent> models, IPureEntityQuery<AttrCommunityDataMapComponent> houses,
        ISubscriber<LeaveHomelandScene> homelandLeaves, ISubscriber<LeaveCommunityScene> communityLeaves, ISubscriber<AfterMovableEntityCreate> placed,
        IPublisher<EntitySelectEvent> selectPublisher)
    {
        (sceneService_, entityPosCheck_, playerEntityService_, houseItemFuncService_) = (sceneService, entityPosCheck, playerEntityService, houseItemFuncService);
        (clientEntityMgr_, items_, selectPublisher_) = (clientEntityMgr, items, selectPublisher);
        // The fields are set before the first subscription, so a handler finds them filled
        // whenever it runs. DisposeWith ties each subscription to the life of this service.
        homelandLeaves.Subscribe(_ => Clear()).DisposeWith(this);
        communityLeaves.Subscribe(_ => Clear()).DisposeWith(this);
        placed.Subscribe(created => TakePose(created.Entity as HouseItemEnt)).DisposeWith(this);
        items.Subscribe<AfterCreateLegacyComponentEvent>(created => onItemCreated(created.Entity as HouseItemEnt)).DisposeWith(this);
        models.Subscribe<AfterCreateLegacyComponentEvent>(created => onModelCreated(created.Entity as ZModelHouseItem)).DisposeWith(this);
        houses.Subscribe<AfterCreateLegacyComponentEvent>(created => onHouseCreated(created.Entity as HouseEnt)).DisposeWith(this);
        houses.OnRemove.Subscribe(house => onHouseRemoved(house.Entity as HouseEnt)).DisposeWith(this);
    }

    public HashSet<long> SelectedEntitySet { get; } = [];

    public HashSet<long> SelectedGroupSet { get; } = [];

    public Dictionary<long, List<long>> HouseItemDict { get; } = [];

    static GlobalHome Settings => ZGlobalMgr<GlobalHome>.Instance;

    /// <summary>
    /// Hold adds Time.DeltaTime on each call, so a second call in the same frame would count the
    /// time of a gesture twice.
    /// </summary>
    public void Tick() => Touch();

    /// <summary>
    /// An entity of another kind also gives null, but without an entry in the log, whatever
    /// logError says.
    /// </summary>
    public HouseItemEnt? GetEntity(long uuid, bool logError)
    {
        if (ZEntityMgr.Instance.TryGetEntity(uuid, out var entity))
            return entity as HouseItemEnt;
        if (logError)
            ZDebug.LogError("entity not found, id={0}", uuid);
        return null;
    }

    public bool TryGetHouseEntByHomeId(long homeId, [NotNullWhen(true)] out HouseEnt? houseEnt) => houses_.TryGetValue(homeId, out houseEnt);

    /// <summary>
    /// The home id comes from the entity, so a piece without one gives null even if its house knows
    /// the structure.
    /// </summary>
    public Structure? GetHouseItemStructure(long uuid) =>
        GetEntity(uuid, false) is { } item && houses_.TryGetValue(item.GetHomeId(), out var house) && house.TryGetHouseItemStructure(uuid, out var structure) ? structure : null;

    public void OnExitEditState()
    {
        DropNothing();
        foreach (var aspect in items_)
            if (aspect.Entity is HouseItemEnt item)
            {
                // Pieces that were destroyed or never saved go; of the rest, those with an unsaved
                // change return to their saved pose. So server uuid 0 is removed, 42 with
                // NotUpdated is put back, and 42 with Updated stays untouched.
                if (item.GetEntityState() == EEntityState.Destroyed || item.GetServerUuid() == 0)
                    Remove(item);
                else if (item.GetHomeServerUpdateState() == EntityServerUpdateState.NotUpdated)
                    TakeSavedPose(item);
            }
        // Walks a copy, so that Deselect is free to change the set meanwhile.
        foreach (var uuid in SelectedEntitySet.ToArray())
            Deselect(uuid);
        SelectedGroupSet.Clear();
        ResetTouch();
        ForgetCreations();
    }

    protected override void OnDispose() => Clear();

    /// <summary>
    /// Touch asks on each tick and passes false, since any other scene would otherwise fill the
    /// log.
    /// </summary>
    bool IsSceneValid(bool logError = true)
    {
        var stage = sceneService_.GetCurStage();
        if (stage is EStageType.CommunityDungeon or EStageType.HomelandDungeon or EStageType.UnionDungeon)
            return true;
        if (logError)
            ZDebug.LogError("Home Service not valid ,curStage = {0}", stage);
        return false;
    }

    /// <summary>
    /// Runs first and is registered after, so a command that throws doesn't get into the pool.
    /// </summary>
    void Carry(Command command)
    {
        command.Excute();
        commands_.Register(command);
    }

    /// <summary>
    /// Leaves the selection alone: callers deselect the piece themselves, before or after.
    /// </summary>
    void Remove(HouseItemEnt item)
    {
        Unlist(item);
        // It is still seen for a while, but pushes nobody.
        ZColliderMgr.Instance.SetColliderEnabled(item, false, EPhysicsEnabledSource.EDestroy);
        clientEntityMgr_.RemoveClientEntity(item.Uuid, Zproto.EDisappearType.EDisappearNormal);
    }

    void Unlist(HouseItemEnt item)
    {
        // An emptied list takes its key along. From [7, 9], removing 7 leaves [9]; removing 9 then
        // drops the home. Removing 9 once more finds nothing and changes nothing.
        if (HouseItemDict.TryGetValue(item.GetHomeId(), out var items) && items.Remove(item.Uuid) && items.Count == 0)
            HouseItemDict.Remove(item.GetHomeId());
    }

    /// <summary>
    /// May run on leaving a scene and again on disposal, so each step has to cope with state that
    /// is already empty. The sets are emptied directly, not through Deselect.
    /// </summary>
    void Clear()
    {
        SelectedEntitySet.Clear();
        borne_.Clear();
        SelectedGroupSet.Clear();
        HouseItemDict.Clear();
        houses_.Clear();
        ResetTouch();
        ForgetCreations();
    }
}
