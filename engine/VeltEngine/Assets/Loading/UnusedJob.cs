using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>
/// Lets the garbage collector find out which assets are in use: the bundles let go of theirs for the length of a collection, and
/// what nobody else holds is handed over by the finalizer of its watch.
/// </summary>
sealed class UnusedJob(AsyncOperation operation) : LoadJob(operation)
{
    // A watch dies together with its asset and is the last that still reaches it.
    static readonly ConditionalWeakTable<VeltObject, Watch> Watches = [];

    public override bool HasPreparation => false;

    public override bool Integrate()
    {
        var unused = new List<VeltObject>();
        var held = LetGo(unused);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (var (bundle, key, asset) in held)
            if (asset.TryGetTarget(out var used))
            {
                bundle.Keep(key, used);
                Watches.Remove(used);
            }
        lock (unused)
            foreach (var asset in unused)
                VeltObject.DestroyImmediate(asset);
        return true;
    }

    // Not inlined: no local variable of the caller may keep an asset alive.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static List<(AssetBundle, AssetKey, WeakReference<VeltObject>)> LetGo(List<VeltObject> unused)
    {
        var held = new List<(AssetBundle, AssetKey, WeakReference<VeltObject>)>();
        foreach (var (bundle, key, asset) in AssetBundle.LetGoOfAll())
        {
            Watches.Add(asset, new(asset, unused));
            held.Add((bundle, key, new(asset)));
        }
        return held;
    }

    sealed class Watch(VeltObject asset, List<VeltObject> unused)
    {
        ~Watch()
        {
            lock (unused)
                unused.Add(asset);
        }
    }
}
