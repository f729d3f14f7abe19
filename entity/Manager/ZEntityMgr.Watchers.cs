using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

// Scripts follow attributes of entities by uuid, whether these are there or not.
partial class ZEntityMgr
{
    readonly ZDictionary<long, ZEntityAttrWatcherDynamicCollection> dynamicEntityWatcherDict_ = ZDictionary<long, ZEntityAttrWatcherDynamicCollection>.Rent(256, true);

    /// <summary>Calls back at once if the entity is there or else when it comes, and after each change of one of the attributes.</summary>
    /// <returns>the token that ends it</returns>
    public uint BindEntityLuaAttrWatcher(long entityUuid, uint[] attrIdxs, Action<ZEntity>? onAttrChanged)
    {
        var watcher = ZObjectPool<ZEntityAttrWatcherDynamic>.Shared.Rent();
        watcher.Init(attrIdxs, onAttrChanged);
        var token = watcher.Token;
        if (!dynamicEntityWatcherDict_.TryGetValue(entityUuid, out var watchers))
            dynamicEntityWatcherDict_.Add(entityUuid, watchers = ZObjectPool<ZEntityAttrWatcherDynamicCollection>.Shared.Rent());
        watchers.AddWatcher(watcher);
        if (GetEntity(entityUuid) is { } entity)
            watcher.Begin(entity);
        return token;
    }

    public bool UnbindEntityLuaAttrWater(long entityUuid, uint watcherToken)
    {
        if (!dynamicEntityWatcherDict_.TryGetValue(entityUuid, out var watchers))
            return false;
        watchers.RemoveWatcher(watcherToken);
        if (watchers.IsRemovable)
            dynamicEntityWatcherDict_.Remove(entityUuid);
        return true;
    }

    void CallChangedWatchers(ZEntity entity)
    {
        if (dynamicEntityWatcherDict_.Count > 0 && dynamicEntityWatcherDict_.TryGetValue(entity.Uuid, out var watchers))
            watchers.OnAttrChanged();
    }

    void BeginWatchers(ZEntity entity)
    {
        if (dynamicEntityWatcherDict_.TryGetValue(entity.Uuid, out var watchers))
            watchers.BindAll(entity);
    }

    void EndWatchers(ZEntity entity)
    {
        if (dynamicEntityWatcherDict_.TryGetValue(entity.Uuid, out var watchers))
            watchers.UnbindAll();
    }
}
