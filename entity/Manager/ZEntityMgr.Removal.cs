/*
 * Takes entities out of the scene in stages. RemoveEntityCtrl cuts an entity off from watchers,
 * colliders, view, AI and tables; DestroyEntity ends it and puts it in destroyingList_, at once or
 * when its timer in delayRemoveDict_ fires. ClearDestroying then recycles what is listed, at the
 * start of the next Update or in UnInit. ClearEntities skips RemoveEntityCtrl and clears tables
 * and colliders as a whole.
 */
using DAraz;
using DAraz.Timer;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

// An entity leaves the tables at once and may be seen going for some seconds.
partial class ZEntityMgr
{
    /// <summary>In seconds.</summary>
    const float MAX_DELAY_REMOVE_TIME = 10;

    /// <summary>
    /// One delegate kept for all timers, so that a delayed removal does not allocate a new one.
    /// </summary>
    ZTimerCallback1<ZEntity>? onDestroyEntity_;

    public void RemoveEntity(long uuid, EDisappearType disappearType, bool removeImmediately = false)
    {
        if (GetEntity(uuid) is not { } entity)
        {
            ZEntityCreator.TryRemoveEntityReady(uuid);
            return;
        }
        if (uuid == PlayerUuid)
        {
            ZDebug.LogError("what!!! remove player, uuid={0}", uuid);
            return;
        }
        var delay = removeImmediately ? 0 : GetDelayRemoveTime(entity, disappearType);
        if (delay > 0)
        {
            // The timer is set first, so the entity still ends if RemoveEntityCtrl throws. A delay
            // of 2.5 seconds is passed as 2500.
            delayRemoveDict_[entity] = ZTimer.GloabalTimer.Schedule(onDestroyEntity_ ??= DestroyEntity, entity, (ulong)(delay * 1000));
            RemoveEntityCtrl(entity, disappearType, false);
            return;
        }
        RemoveEntityCtrl(entity, disappearType, true);
        DestroyEntity(entity);
    }

    /// <summary>For how many seconds the entity is still seen after its removal.</summary>
    public float GetDelayRemoveTime(ZEntity entity, EDisappearType disappearType)
    {
        ZEntityHelper.TryGetDisappearCfg(entity, disappearType, out var show);
        // A time of 3 stays 3, while 12 is logged and cut to 10; 0 or less makes RemoveEntity end
        // the entity at once.
        if (show.Time <= MAX_DELAY_REMOVE_TIME)
            return show.Time;
        ZDebug.LogError($"实体延迟删除时间过长，time={show.Time}, entId={entity.EntId}, entType={entity.EntType}, disappearType={disappearType}");
        return MAX_DELAY_REMOVE_TIME;
    }

    /// <summary>Ends all, with or without the player.</summary>
    public void ClearEntities(bool includePlayer)
    {
        ClearRelation();
        ZEntityCreator.ClearEntityReady();
        // DestroyEntity removes each key during this loop; Dictionary allows Remove while it is
        // enumerated, but not Add.
        foreach (var entity in delayRemoveDict_.Keys)
            DestroyEntity(entity);
        var player = includePlayer ? null : PlayerEnt;
        foreach (var entity in entityDict_.Values)
            if (entity != player)
            {
                EndWatchers(entity);
                DestroyEntity(entity);
            }
        entityDict_.Clear();
        // Only entityDict_ gets the player back; if there is none to keep, PlayerUuid is reset
        // too.
        if (player != null)
            entityDict_.Add(player.Uuid, player);
        else
            ForgetPlayer();
        ZColliderMgr.Instance.Clear(includePlayer);
    }

    /// <summary>The account leaves the world, and takes along whatever is still there.</summary>
    public void ClearPlayer()
    {
        if (PlayerEnt is { } player)
        {
            RemoveEntityCtrl(player, EDisappearType.EDisappearDestroy, true);
            DestroyEntity(player);
        }
        else if (entityDict_.Count > 0)
            ZDebug.LogError("清理主角时，数据有异常，请检查，entityCount={0}，PlayerEnt={1}", entityDict_.Count, playerEnt_);
        ClearEntities(true);
    }

    /// <summary>Gives those that ended back to their pools.</summary>
    public void ClearDestroying()
    {
        foreach (var entity in destroyingList_)
            Guard(entity, static entity => entity.Recycle());
        destroyingList_.Clear();
    }

    void ForgetPlayer() => (PlayerUuid, playerEnt_) = (0, null);

    /// <summary>
    /// Does not end the entity: the caller must have set the timer already or must call
    /// DestroyEntity next.
    /// </summary>
    void RemoveEntityCtrl(ZEntity entity, EDisappearType disappearType, bool removeImmediately)
    {
        EndWatchers(entity);
        ZColliderMgr.Instance.UnInitCollider(entity);
        if (ZViewMgr.IsCreated)
            ZViewMgr.Instance.RemoveEntityFromView(entity);
        ZAIMgr.Instance.UnLoadAITree(entity);
        entityDict_.Remove(entity.Uuid);
        RemoveRelation(entity);
        entity.Disappear(disappearType, removeImmediately);
    }

    void DestroyEntity(ZEntity entity)
    {
        if (delayRemoveDict_.Remove(entity, out var timer))
            ZTimer.GloabalTimer.Cancel(ref timer);
        // A second entry in destroyingList_ would make ClearDestroying recycle the entity twice.
        if (entity.IsDestroying)
        {
            ZDebug.LogError(
                $"重复删除实体，请检查：uuid={entity.Uuid}, entId={entity.EntId}, entType={entity.EntType}, sourceType={entity.SourceType}");
            return;
        }
        // Guard catches and logs an exception, so the entity is listed and later recycled even if
        // Destroy fails.
        Guard(entity, static entity => entity.Destroy(EEntityDestroyType.ERemove));
        destroyingList_.Add(entity);
    }

    /// <summary>What goes wrong with one entity does not concern the others.</summary>
    static void Guard(ZEntity entity, Action<ZEntity> step)
    {
        try
        {
            step(entity);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "uuid={0}, entType={1}", entity.Uuid, entity.EntType);
        }
    }
}
