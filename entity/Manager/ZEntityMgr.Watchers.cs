using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

// Scripts follow attributes of entities by uuid, whether these are there or not.
partial class ZEntityMgr
{
    readonly ZDictionary<long, ZList<ZEntityAttrWatcherDynamic>> dynamicEntityWatcherDict_ = ZDictionary<long, ZList<ZEntityAttrWatcherDynamic>>.Rent(256, true);

    /// <summary>Calls back at once if the entity is there or else when it comes, and after each change of one of the attributes.</summary>
    /// <returns>the token that ends it</returns>
    public uint BindEntityLuaAttrWatcher(long entityUuid, uint[] attrIdxs, Action<ZEntity>? onAttrChanged)
    {
        var watcher = ZObjectPool<ZEntityAttrWatcherDynamic>.Shared.Rent();
        watcher.Init(attrIdxs, onAttrChanged);
        var token = watcher.Token;
        if (!dynamicEntityWatcherDict_.TryGetValue(entityUuid, out var watchers))
            dynamicEntityWatcherDict_.Add(entityUuid, watchers = ZList<ZEntityAttrWatcherDynamic>.Rent(recyclePooledObj: true));
        watchers.Add(watcher);
        if (GetEntity(entityUuid) is { } entity)
            watcher.Begin(entity);
        return token;
    }

    public bool UnbindEntityLuaAttrWater(long entityUuid, uint watcherToken)
    {
        if (!dynamicEntityWatcherDict_.TryGetValue(entityUuid, out var watchers))
            return false;
        for (var i = watchers.Count - 1; i >= 0; i--)
            if (watchers[i].Token == watcherToken)
                watchers.RemoveAt(i);
        if (watchers.Count == 0)
            dynamicEntityWatcherDict_.Remove(entityUuid);
        return true;
    }

    void CallChangedWatchers(ZEntity entity)
    {
        if (dynamicEntityWatcherDict_.Count > 0)
            ForEachWatcher(entity.Uuid, static (watcher, _) =>
            {
                if (!watcher.IsChanged)
                    return;
                watcher.MarkChanged(false);
                watcher.OnAttrChanged();
            }, entity);
    }

    void BeginWatchers(ZEntity entity) => ForEachWatcher(entity.Uuid, static (watcher, entity) => watcher.Begin(entity), entity);

    void EndWatchers(ZEntity entity) => ForEachWatcher(entity.Uuid, static (watcher, _) => watcher.End(), entity);

    /// <summary>What is called may remove watchers, itself among them.</summary>
    void ForEachWatcher(long uuid, Action<ZEntityAttrWatcherDynamic, ZEntity> call, ZEntity entity)
    {
        if (!dynamicEntityWatcherDict_.TryGetValue(uuid, out var watchers))
            return;
        var tokens = ZList<uint>.Rent(watchers.Count);
        foreach (var watcher in watchers)
            tokens.Add(watcher.Token);
        foreach (var token in tokens)
            if (dynamicEntityWatcherDict_.TryGetValue(uuid, out watchers) && Find(watchers, token) is { } watcher)
                call(watcher, entity);
        tokens.Recycle();
    }

    static ZEntityAttrWatcherDynamic? Find(ZList<ZEntityAttrWatcherDynamic> watchers, uint token)
    {
        foreach (var watcher in watchers)
            if (watcher.Token == token)
                return watcher;
        return null;
    }
}
