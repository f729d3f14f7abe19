using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

/// <summary>
/// The entities that exist on this client only. Creations and removals wait until a frame has time for them, and one takes back the
/// other.
/// </summary>
public sealed partial class ZClientEntityMgr : ZSingleton<ZClientEntityMgr>, IClientEntityMgr, ILifecycle, ISceneLifecycle
{
    readonly Dictionary<long, ZEntity> clientEntityDic_ = [];
    readonly OrderedDictionary<long, ClientEntityData> addEntityCache_ = [];
    readonly OrderedDictionary<long, ClientBulletData> addBulletCache_ = [];
    readonly OrderedDictionary<long, (EDisappearType Type, ZEntity Entity)> removeEntityCache_ = [];
    readonly IDisposable? conditionEventDisposable_;

    /// <summary>Without a game nobody tells of conditions.</summary>
    ZClientEntityMgr() { }

    public ZClientEntityMgr(ISubscriber<ConditionEvent> conditions) => conditionEventDisposable_ = conditions.Subscribe(changed => RefreshByCondition(changed.ConditionType));

    public void Init() { }

    public void UnInit()
    {
        clear();
        conditionEventDisposable_?.Dispose();
    }

    public void OnLeaveScene() => clear();

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public bool TryGetEntity(long uuid, [NotNullWhen(true)] out ZEntity? ent) => clientEntityDic_.TryGetValue(uuid, out ent);

    /// <summary>Who came as one of a group knows how many they are, and where their middle is.</summary>
    public bool TryGetEntityGroupInfo(ZEntity ent, out int groupId, out int count, out Vector3 center)
    {
        var group = ent.PureComponents.Has<EntityGroupCenterComponent>() ? ent.PureComponents.Get<EntityGroupCenterComponent>() : default;
        (groupId, count, center) = (group.GroupId, group.Count, group.Center);
        return group.HasGroupCenter;
    }

    public bool IsEntityInRemoveCache(long uuid) => removeEntityCache_.Count > 0 && removeEntityCache_.ContainsKey(uuid);

    /// <param name="pos">null for the place where it is configured</param>
    /// <returns>the uuid that the entity will have; 0 if it is there already</returns>
    public long CreateClientEntity(
        int entId, EEntityType entType, EEntitySourceType sourceType = EEntitySourceType.EntitySourceClient, Vector3? pos = null, bool isBorn = false)
    {
        // An object of which the server keeps the state is known to it by the same uuid.
        var uuid = ZEntity.EntIdToUuid(entType, entId, isClient: sourceType == EEntitySourceType.EntitySourceClient);
        if (clientEntityDic_.ContainsKey(uuid))
        {
            ZDebug.LogError("[ZClientEntityMgr] can not add entity:{0}, entId={1}, entType={2}, it is already exist!", uuid, entId, entType);
            return 0;
        }
        addToAddCache(new(uuid, entType) { EntId = entId, SourceType = sourceType, Pos = pos, IsBorn = isBorn });
        return uuid;
    }

    /// <param name="checkInView">out of view there will be none</param>
    /// <param name="removeWithSummoner">it goes when the summoner goes</param>
    /// <param name="home">furniture that the server knows has its uuid from there, and exists once</param>
    /// <returns>the uuid that the entity will have</returns>
    public long SummonClientEntity(EEntityType entityType, int cfgId, Vector3 pos, Quaternion rot, long summonerUuid, bool checkInView, bool removeWithSummoner, HomeEntityData? home = null)
    {
        var uuid = home is { ServerUuid: > 0 and var known } ? known : ZEntity.GenerateClientUuid(true, entityType);
        if (!clientEntityDic_.ContainsKey(uuid))
            addToAddCache(new(uuid, entityType)
            {
                ConfigId = cfgId, Pos = pos, Rot = rot, IsBorn = true, SummonerUuid = summonerUuid, CheckInView = checkInView, RemoveWithSummoner = removeWithSummoner, Home = home,
            });
        return uuid;
    }

    public void RemoveClientEntity(long uuid, EDisappearType disappearType)
    {
        if (clientEntityDic_.Remove(uuid, out var entity))
            removeEntityCache_.Add(uuid, (disappearType, entity));
        else if (!addEntityCache_.Remove(uuid))
            addBulletCache_.Remove(uuid);
    }

    internal void ProcessRemoveClientEntity(bool isUnhurried)
    {
        var budget = new StepBudget(isUnhurried);
        while (removeEntityCache_.Count > 0)
        {
            var (uuid, (type, _)) = removeEntityCache_.GetAt(removeEntityCache_.Count - 1);
            removeEntityCache_.RemoveAt(removeEntityCache_.Count - 1);
            ZEntityMgr.Instance.RemoveEntity(uuid, type);
            if (budget.IsUsedUp)
                break;
        }
    }

    internal void ProcessAddClientEntity(bool isLoading)
    {
        var budget = new StepBudget(isLoading);
        while (doAddClientEntity(isLoading) && !budget.IsUsedUp) { }
    }

    /// <summary>Makes one entity and one bullet at most.</summary>
    /// <returns>whether others wait</returns>
    bool doAddClientEntity(bool isLoading)
    {
        if (addEntityCache_.Count > 0)
        {
            var data = addEntityCache_.GetAt(addEntityCache_.Count - 1).Value;
            addEntityCache_.RemoveAt(addEntityCache_.Count - 1);
            try
            {
                if (create(data) is { } entity && add(entity, isLoading) && data.SummonerUuid != 0)
                    ZEntityMgr.Instance.GetEntity(data.SummonerUuid)?.AddSummonedUuid(data.Uuid, data.RemoveWithSummoner);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "uuid={0}, entType={1}, configId={2}", data.Uuid, data.EntType, data.ConfigId);
            }
        }
        if (addBulletCache_.Count > 0)
        {
            var data = addBulletCache_.GetAt(addBulletCache_.Count - 1).Value;
            addBulletCache_.RemoveAt(addBulletCache_.Count - 1);
            try
            {
                if (trySummonClientBullet(data) is { } bullet)
                    add(bullet, isLoading);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "uuid={0}, bulletId={1}", data.Uuid, data.CfgId);
            }
        }
        return addEntityCache_.Count + addBulletCache_.Count > 0;
    }

    void addToAddCache(in ClientEntityData data)
    {
        if (removeEntityCache_.Remove(data.Uuid, out var removal))
            clientEntityDic_.Add(data.Uuid, removal.Entity);
        else
            addEntityCache_.TryAdd(data.Uuid, data);
    }

    bool add(ZEntity entity, bool isLoading)
    {
        // Known from here on: it may be removed while it comes into being.
        var uuid = entity.Uuid;
        clientEntityDic_.Add(uuid, entity);
        var isAdded = false;
        try
        {
            return isAdded = ZEntityMgr.Instance.AddEntity(entity, isLoading: isLoading);
        }
        finally
        {
            if (!isAdded && !clientEntityDic_.Remove(uuid))
                removeEntityCache_.Remove(uuid);
        }
    }

    /// <summary>The entities themselves are left to <see cref="ZEntityMgr"/>.</summary>
    void clear()
    {
        removeEntityCache_.Clear();
        addEntityCache_.Clear();
        addBulletCache_.Clear();
        clientEntityDic_.Clear();
        triggerEntitySet_.Clear();
        RandomCreateSceneObjectMgr.Instance.Clear();
    }
}
