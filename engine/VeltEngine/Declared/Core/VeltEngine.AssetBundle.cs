/*
 * A loaded bundle of assets; loading and unloading go through operation objects.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class AssetBundle : VeltObject
{
    /// <summary>
    /// The crc and offset default to 0.
    /// </summary>
    public static BundleOperation LoadFromFileAsync(string path, uint crc = 0, ulong offset = 0) => throw null!;
    /// <summary>
    /// Returns an AssetOperation, whose Asset may be null.
    /// </summary>
    public AssetOperation LoadAssetAsync(string name, Type kind) => throw null!;
    public AsyncOperation UnloadAsync(bool destroyAssets) => throw null!;
    public static void UnloadAll(bool destroyAssets) => throw null!;
}
