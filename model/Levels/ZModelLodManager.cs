using System.Runtime.InteropServices;
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Shares out among the models of all entities how fine they may be: those that matter most to the player choose first, until a
/// level is full.
/// </summary>
public sealed partial class ZModelLodManager : ZSingleton<ZModelLodManager>, ILifecycle, IInitAsync, IUpdate, ILoginLogout
{
    const float UPDATE_INTERVAL_ = 5, DIRTY_UPDATE_INTERVAL_ = 0.5f;

    readonly Dictionary<long, ModelDisplayItem> displayDict_ = new(293);
    readonly List<ModelDisplayItem> ordered = [];

    /// <summary>How many people each has: what they sit on takes none of their room.</summary>
    readonly Dictionary<long, (int Weight, int Count)> groups = [];

    readonly List<long> ranks = [];
    float lastUpdateTime_;
    bool isDisplayDirty_, useCameraForCenter_;
    readonly List<ZModel> robotModel_ = [];

    /// <summary>Distances count from the camera instead of the player.</summary>
    public bool UseCameraForCenter
    {
        get => useCameraForCenter_;
        set
        {
            useCameraForCenter_ = value;
            ForceSwitchLod = true;
        }
    }

    /// <summary>Models take their new levels at once, in the pass that this brings about; until the end of that frame.</summary>
    public bool ForceSwitchLod
    {
        get;
        set
        {
            field = value;
            if (value)
                (isDisplayDirty_, lastUpdateTime_) = (true, float.NegativeInfinity);
        }
    }

    /// <summary>At the end of each frame. Who has asked after its pass waits for the next one.</summary>
    internal void EndForcedSwitch()
    {
        if (lastUpdateTime_ > float.NegativeInfinity || ZEntityMgr.Instance.PlayerEnt is null)
            ForceSwitchLod = false;
    }

    public void Init() => FollowQuality();

    public VeltTask InitAsync() => VeltTask.Completed;

    public void OnLogin() { }

    public void OnLogout() => ClearDisplays();

    public void UnInit()
    {
        LeaveQuality();
        ClearDisplays();
        waitForLoadList_.Clear();
        loadingSet_.Clear();
        loadedSet_.Clear();
        ClearAllRobotModel();
        useCameraForCenter_ = false;
    }

    public void Update(float deltaTime)
    {
        updateWaitForLoad(deltaTime);
        if (Time.RealtimeSinceStartup - lastUpdateTime_ < (isDisplayDirty_ ? DIRTY_UPDATE_INTERVAL_ : UPDATE_INTERVAL_) || ZEntityMgr.Instance.PlayerEnt is null)
            return;
        ShareOut();
        lastUpdateTime_ = Time.RealtimeSinceStartup;
        isDisplayDirty_ = false;
    }

    /// <summary>Takes an entity in and gives its first level, from what the last pass left over.</summary>
    public EModelLod AddDisplay(ZEntity entity, float radius, float scale)
    {
        if (entity.GetAttr<bool>(EAttrModelType.EIgnoreLodCut))
            return (EModelLod)entity.GetAttr<int>(EAttrModelType.EModelLod);
        if (displayDict_.TryGetValue(entity.Uuid, out var item))
            return item.Lod;
        item = ZObjectPool<ModelDisplayItem>.Shared.Rent();
        (item.Uid, item.TopSummonUuid, item.EntType, item.Radius, item.Scale) = (entity.Uuid, entity.TopSummonUuid, entity.EntType, radius, scale);
        item.MinLod = MinLodOf(entity);
        var around = Look();
        item.Dis = getDistanceFromPlayer(entity, item, around);
        updateGroupInfo(entity, item);
        item.Weight = calcWeight(entity, item, around);
        calcDisplayType(item);
        displayDict_.Add(entity.Uuid, item);
        isDisplayDirty_ = true;
        return item.Lod;
    }

    public bool RemoveDisplay(long uid)
    {
        if (!displayDict_.Remove(uid, out var item))
            return false;
        item.Recycle();
        // Without a player nobody shares out anew what the others leave.
        if (displayDict_.Count == 0)
            ClearCounts();
        return isDisplayDirty_ = true;
    }

    public void UpdateRadiusScale(long uid, float radius, float scale)
    {
        if (displayDict_.TryGetValue(uid, out var item))
            (item.Radius, item.Scale) = (radius, scale);
    }

    /// <summary>Who the player begins to talk to shows all details at once.</summary>
    public void OnEnterTalk()
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player && player.GetInteractionUuid() is var uuid && displayDict_.ContainsKey(uuid) && ZEntityMgr.Instance.GetEntity(uuid) is { } partner)
            SetLevel(partner, EModelLod.ELod0);
    }

    /// <summary>Copies of the player's model, made by scripts to try crowds.</summary>
    public void AddRobotModel(ZModel model)
    {
        if (!robotModel_.Contains(model))
            robotModel_.Add(model);
    }

    public void ClearAllRobotModel()
    {
        foreach (var model in robotModel_)
            ZModelManager.Instance.RecycleModel(model);
        robotModel_.Clear();
    }

    void ClearDisplays()
    {
        foreach (var item in displayDict_.Values)
            item.Recycle();
        displayDict_.Clear();
        ClearCounts();
    }

    void ShareOut()
    {
        var around = Look();
        var gone = ZList<long>.Rent(8);
        foreach (var (uuid, item) in displayDict_)
        {
            if (ZEntityMgr.Instance.GetEntity(uuid) is not { } entity)
            {
                gone.Add(uuid);
                continue;
            }
            item.Dis = getDistanceFromPlayer(entity, item, around);
            item.Weight = calcWeight(entity, item, around);
            if (item.Weight <= 0)
            {
                item.Lod = EModelLod.ECulling;
                continue;
            }
            updateGroupInfo(entity, item);
            if (item.GroupId > 0 && groups.GetValueOrDefault(item.GroupId) is var group)
                groups[item.GroupId] = (Math.Max(item.Weight, group.Weight), group.Count + (entity.IsVehicle ? 0 : 1));
            ordered.Add(item);
        }
        foreach (var uuid in gone)
            RemoveDisplay(uuid);
        ZList.Return(ref gone!);

        ClearCounts();
        foreach (var item in ordered)
            ranks.Add(TurnOf(item));
        CollectionsMarshal.AsSpan(ranks).Sort(CollectionsMarshal.AsSpan(ordered));
        foreach (var item in ordered)
        {
            item.GroupCount = item.GroupId > 0 ? Math.Max(groups[item.GroupId].Count, 1) : 1;
            calcDisplayType(item);
        }
        ordered.Clear();
        ranks.Clear();
        groups.Clear();

        // A body that changes its level may let others come or go, a mount for one.
        var all = ZList<long>.Rent(8);
        foreach (var uuid in displayDict_.Keys)
            all.Add(uuid);
        foreach (var uuid in all)
            if (displayDict_.TryGetValue(uuid, out var item) && ZEntityMgr.Instance.GetEntity(uuid) is { } entity)
                SetLevel(entity, item.Lod);
        ZList.Return(ref all!);
    }

    /// <summary>Also of the mount. It shows at once, as hidden models look at their attributes now and then only.</summary>
    static void SetLevel(ZEntity entity, EModelLod lod)
    {
        Apply(entity.Model);
        if (entity.IsRiding)
            Apply(entity.GetRideModel());

        void Apply(ZModel? model)
        {
            model?.SetAttr(EAttrModelType.EModelLod, (int)lod);
            model?.CheckAttrChanged();
        }
    }

    /// <summary>The heaviest first. A group ranks as high as its heaviest member, and stays together.</summary>
    long TurnOf(ModelDisplayItem item) =>
        item.GroupId > 0 ? (long)-groups[item.GroupId].Weight << 32 | (uint)item.GroupId.GetHashCode() : (long)-item.Weight << 32 | (uint)item.Uid.GetHashCode();
}
