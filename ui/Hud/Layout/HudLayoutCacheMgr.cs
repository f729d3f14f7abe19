/*
 * Keeps one root group for each id and rebuilds only those marked dirty. Callers get a root from
 * Create, fill it and call SetDirty after a change; LateUpdate then rebuilds each marked root
 * once. Roots come from a pool, so a reference mustn't be used after Remove or UnInit.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.Hud;

/// <summary>By whom it floats over, how all that is arranged. A change shows in the next late update, at once for all changes.</summary>
public sealed class HudLayoutCacheMgr : ZSingleton<HudLayoutCacheMgr>, ILifecycle, ILateUpdate
{
    readonly Dictionary<long, HudLayoutGroups> roots = [];
    readonly HashSet<long> dirtySet_ = [];

    public int Count => roots.Count;

    public void Init() { }

    public void UnInit()
    {
        foreach (var root in roots.Values)
            root.Recycle();
        roots.Clear();
        dirtySet_.Clear();
    }

    public HudLayoutGroups Create(long uuid)
    {
        if (roots.TryGetValue(uuid, out var known))
            return known;
        var root = ZObjectPool<HudLayoutGroups>.Shared.Rent();
        root.CacheID = uuid;
        roots.Add(uuid, root);
        return root;
    }

    public void Remove(long id)
    {
        dirtySet_.Remove(id);
        if (roots.Remove(id, out var root))
            root.Recycle();
    }

    public HudLayoutGroups? Get(long id) => roots.GetValueOrDefault(id);

    public void SetDirty(long id) => dirtySet_.Add(id);

    public void LateUpdate(float deltaTime)
    {
        // An id can be marked without having a root; it is passed over.
        foreach (var id in dirtySet_)
            Get(id)?.Rebuild();
        dirtySet_.Clear();
    }
}
