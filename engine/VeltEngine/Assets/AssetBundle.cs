using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>An opened bundle and what was loaded from it. Assets are known by the decimal text of their address hash.</summary>
public sealed partial class AssetBundle : VeltObject
{
    static readonly ConcurrentDictionary<uint, AssetBundle> Open = new();

    // Where an asset came from, for those who give back a single one.
    static readonly ConditionalWeakTable<VeltObject, Origin> Origins = [];

    readonly BundleFile file;
    readonly ConcurrentDictionary<AssetKey, VeltObject> loaded = new();
    readonly ConcurrentDictionary<AssetKey, Lazy<PreparedAsset?>> preparing = new();

    sealed record Origin(AssetBundle Bundle, AssetKey Key);

    internal AssetBundle(BundleFile file) => this.file = file;

    /// <param name="crc">The CRC-32 that the bundle must have; 0 takes any.</param>
    /// <param name="offset">Where the bundle begins in the file.</param>
    public static BundleOperation LoadFromFileAsync(string path, uint crc = 0, ulong offset = 0)
    {
        var operation = new BundleOperation();
        return LoadQueue.Start(new BundleJob(operation, path, crc, (long)offset), operation);
    }

    /// <param name="kind">Part of the name: a texture's name asked for as a sprite gives its sprite.</param>
    public AssetOperation LoadAssetAsync(string name, Type kind)
    {
        var operation = new AssetOperation();
        uint.TryParse(name, out var hash);
        return LoadQueue.Start(new AssetJob(operation, new(file.Hash, hash, AssetDecoder.KindOf(kind)), kind), operation);
    }

    /// <param name="destroyAssets">Also destroys what was loaded, even where it is still in use.</param>
    public AsyncOperation UnloadAsync(bool destroyAssets)
    {
        Close(destroyAssets);
        var operation = new AsyncOperation();
        return LoadQueue.Start(new EmptyJob(operation), operation);
    }

    public static void UnloadAll(bool destroyAssets)
    {
        foreach (var bundle in Open.Values)
            bundle.Close(destroyAssets);
    }

    void Close(bool destroyAssets)
    {
        if (!this)
            return;
        Open.TryRemove(new(file.Hash, this));
        file.Dispose();
        foreach (var asset in loaded.Values)
        {
            Origins.Remove(asset);
            if (destroyAssets)
                DestroyImmediate(asset);
        }
        loaded.Clear();
        DestroyImmediate(this);
    }
}
