using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Those who follow attributes of one entity, whether it is there or not. What is called may remove watchers, and all of this.</summary>
public sealed class ZEntityAttrWatcherDynamicCollection : IObjPooled
{
    readonly ZList<ZEntityAttrWatcherDynamic> watchers_ = ZList<ZEntityAttrWatcherDynamic>.Rent(recyclePooledObj: true);

    public bool IsRemovable => watchers_.Count == 0;

    public void AddWatcher(ZEntityAttrWatcherDynamic watcher) => watchers_.Add(watcher);

    public void RemoveWatcher(uint token)
    {
        if (Find(token) is { } watcher)
            watchers_.Remove(watcher);
    }

    /// <summary>The entity has come: each watcher is called at once.</summary>
    public void BindAll(ZEntity entity) => ForEach(static (watcher, entity) => watcher.Begin(entity!), entity);

    public void UnbindAll()
    {
        foreach (var watcher in watchers_)
            watcher.End();
    }

    /// <summary>Calls those of which an attribute has changed.</summary>
    public void OnAttrChanged() => ForEach(static (watcher, _) =>
    {
        if (!watcher.IsChanged)
            return;
        watcher.MarkChanged(false);
        watcher.OnAttrChanged();
    }, null);

    public void OnRent() { }

    public void OnRecycle() => watchers_.Clear();

    public void Recycle() => ZObjectPool<ZEntityAttrWatcherDynamicCollection>.Shared.Recycle(this);

    void ForEach(Action<ZEntityAttrWatcherDynamic, ZEntity?> call, ZEntity? entity)
    {
        var tokens = ZList<uint>.Rent(watchers_.Count);
        foreach (var watcher in watchers_)
            tokens.Add(watcher.Token);
        foreach (var token in tokens)
            if (Find(token) is { } watcher)
                call(watcher, entity);
        tokens.Recycle();
    }

    ZEntityAttrWatcherDynamic? Find(uint token)
    {
        foreach (var watcher in watchers_)
            if (watcher.Token == token)
                return watcher;
        return null;
    }
}
