/*
 * Maps address hashes to the loaded atlases, so that sprites can be asked for by address and name.
 * An atlas must be registered first; for an unknown address the lookups give null.
 */
namespace ZResource;

/// <summary>The loaded atlases by their address hash. Releasing one of their sprites releases the atlas.</summary>
public static class AtlasManager
{
    static readonly Dictionary<uint, Atlas> atlasMap_ = new(32);

    internal static void Register(uint address, Asset asset)
    {
        // The first Atlas stays, since it remembers the sprites it has handed out.
        if (atlasMap_.ContainsKey(address))
            return;
        if (asset.Object is SpriteAtlas atlas)
            atlasMap_.Add(address, new(asset, atlas));
        else
            ZDebug.LogError("[AtlasManager] 图集生成sprite失败 address:{0}", address);
    }

    internal static void UnRegister(uint address)
    {
        if (atlasMap_.Remove(address, out var atlas))
            atlas.Release();
    }

    /// <summary>
    /// Only forgets the entries; unlike UnRegister it does not call Release on them.
    /// </summary>
    internal static void Clear() => atlasMap_.Clear();

    public static SpriteAtlas? GetAtlas(uint address) => atlasMap_.GetValueOrDefault(address)?.Engine;

    public static Sprite? GetSprite(uint address, in FixedString64 subAddress) => atlasMap_.GetValueOrDefault(address)?.Get(subAddress);
}
