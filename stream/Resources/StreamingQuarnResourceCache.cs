using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>
/// Counts by how many levels each mesh and material of the scene is used, and keeps those that are loaded. It loads nothing: whoever
/// does so looks at <see cref="NeedCheckAssetIndex"/>.
/// </summary>
public static class StreamingQuarnResourceCache
{
    struct Slot
    {
        public int Users;
        public EStreamingResourceState State;
        public VeltObject? Asset;
        /// <summary>The renderer's number for it.</summary>
        public uint Id;
    }

    static Slot[] slots = [];

    /// <summary>Assets that got their first user or lost their last.</summary>
    public static HashSet<int> NeedCheckAssetIndex { get; } = new(2048);

    /// <summary>Assets that are loaded.</summary>
    public static int LoadedCount { get; private set; }

    /// <summary>Of meshes whose file does not tell how densely their texture lies on them.</summary>
    const float UsualMetric = 10;

    static MipmapStreamingSystem? Mips => EntityWorld.Default?.GetExisting<MipmapStreamingSystem>();

    static EntityRenderer? Renderer => EntityWorld.Default?.GetExisting<EntityRenderer>();

    public static void InitLoadingStatus(int assetCount) => slots = new Slot[assetCount];

    public static int UsersOf(int asset) => slots[asset].Users;
    public static EStreamingResourceState StateOf(int asset) => slots[asset].State;
    public static void BeginLoading(int asset) => slots[asset].State = EStreamingResourceState.ELoading;

    public static void Acquire(int level)
    {
        foreach (var asset in StreamingQuarnConf.AssetsOf(level))
            if (slots[asset].Users++ == 0)
                NeedCheckAssetIndex.Add(asset);
    }

    public static void Release(int level)
    {
        foreach (var asset in StreamingQuarnConf.AssetsOf(level))
            if (--slots[asset].Users == 0)
                NeedCheckAssetIndex.Add(asset);
    }

    /// <summary>Every asset of the level has come or failed.</summary>
    public static bool IsFinished(int level)
    {
        foreach (var asset in StreamingQuarnConf.AssetsOf(level))
            if ((slots[asset].State & EStreamingResourceState.ECompleteCheck) == 0)
                return false;
        return true;
    }

    public static void Put(VeltObject? loaded, int asset)
    {
        ref var slot = ref slots[asset];
        if (!loaded)
        {
            slot.State = EStreamingResourceState.EError;
            return;
        }
        (slot.State, slot.Asset) = (EStreamingResourceState.EComplete, loaded);
        if (loaded is Mesh mesh)
        {
            slot.Id = Renderer?.RegisterMesh(mesh) ?? 0;
            Mips?.RegisterMesh(slot.Id, StreamingQuarnConf.MeshIndex2MetricMap.GetValueOrDefault(asset, UsualMetric));
        }
        else
        {
            slot.Id = Renderer?.RegisterMaterial((Material)loaded!) ?? 0;
            Mips?.RegisterMaterial((Material)loaded!, slot.Id);
        }
        LoadedCount++;
    }

    /// <summary>Gives an asset up; whoever asked for it gives it back to the loader.</summary>
    /// <returns>Null when it is not loaded.</returns>
    public static VeltObject? Drop(int asset)
    {
        ref var slot = ref slots[asset];
        var loaded = slot.Asset;
        if (loaded is Mesh)
        {
            Renderer?.UnregisterMesh(slot.Id);
            Mips?.UnRegisterMesh(slot.Id);
        }
        else if (loaded is Material)
        {
            Renderer?.UnregisterMaterial(slot.Id);
            Mips?.UnRegisterMaterial(slot.Id);
        }
        if (loaded is not null)
            LoadedCount--;
        (slot.State, slot.Asset, slot.Id) = (EStreamingResourceState.ENone, null, 0);
        return loaded;
    }

    public static uint MaterialId(int asset) => slots[asset].Id;

    public static bool TryGetMesh(int asset, out uint id, out Bounds bounds)
    {
        var mesh = slots[asset].Asset as Mesh;
        (id, bounds) = (slots[asset].Id, mesh?.Bounds ?? default);
        return mesh is not null;
    }

    /// <summary>Forgets the scene and hands over what was loaded for it.</summary>
    public static void Clear(Action<VeltObject> unload)
    {
        for (var asset = 0; asset < slots.Length; asset++)
            if (Drop(asset) is { } loaded)
                unload(loaded);
        slots = [];
        NeedCheckAssetIndex.Clear();
    }
}
