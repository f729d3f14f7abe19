using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

/// <summary>Owns the entities of the scene, whoever made them, and takes them through every frame.</summary>
public sealed partial class ZEntityMgr
    : ZSingleton<ZEntityMgr>, IEntityMgr, IPlayerEntityService, ILifecycle, ISceneLifecycle, IUpdate, IPostUpdate, ILateUpdate
{
    /// <summary>Those that live. They are also in the tables of their kind, except for a player that has changed the scene.</summary>
    readonly Dictionary<long, ZEntity> entityDict_ = new(128);

    /// <summary>Those that are still seen going, with the timers that end them.</summary>
    readonly Dictionary<ZEntity, ulong> delayRemoveDict_ = new(64);

    /// <summary>Those that ended since the last update began. Until the next one others may still hold them.</summary>
    readonly List<ZEntity> destroyingList_ = new(256);

    PlayerEnt? playerEnt_;

    /// <summary>0 while there is no player.</summary>
    public long PlayerUuid { get; set; }

    public Dictionary<long, ZEntity> EntityDict => entityDict_;

    public void Init() { }

    public void UnInit()
    {
        StopWaitingForModels();
        ClearEntities(true);
        ClearDestroying();
        dynamicEntityWatcherDict_.Clear();
    }

    public void OnLeaveScene()
    {
        PlayerEnt?.OnLeaveScene();
        IsInTalking = false;
        StopWaitingForModels();
        ClearEntities(false);
    }

    public void OnClientEnterScene(int sceneId) => PlayerEnt?.OnClientEnterScene(sceneId);

    public void OnEnterScene(int sceneId) => PlayerEnt?.OnEnterScene(sceneId);

    public void OnAfterEnterScene(int sceneId) => PlayerEnt?.OnAfterEnterScene(sceneId);

    public void OnEndSwitchScene() { }

    /// <summary>Takes over a new entity, which then lives.</summary>
    /// <returns>false if the uuid is taken; the new entity is back in its pool then</returns>
    public bool AddEntity(ZEntity e, EAppearType appearType = EAppearType.EAppearNull, bool isLoading = false)
    {
        if (TryGetDelayRemovedEntity(e.Uuid, out var old))
            DestroyEntity(old);
        if (!entityDict_.TryAdd(e.Uuid, e))
        {
            ZDebug.LogError("duplicate add entity, recycle new, uuid={0}, id={1}, type={2}", e.Uuid, e.EntId, e.EntType);
            e.Recycle();
            return false;
        }
        try
        {
            e.Create(appearType, isLoading);
            BeginWatchers(e);
            AddRelation(e);
            HideNewcomer(e);
        }
        catch
        {
            RemoveEntityCtrl(e, EDisappearType.EDisappearNormal, true);
            DestroyEntity(e);
            if (e.IsPlayer)
                ForgetPlayer();
            throw;
        }
        return true;
    }
}
