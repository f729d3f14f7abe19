namespace ZResource;

public static partial class ResourceManager
{
    const string SUB_ASSET_SPRITE_NAME = "[sprite]";

    /// <summary>The addresses whose own 32-bit hash belongs to another one, and the hashes that they use.</summary>
    internal static Dictionary<Hash128, uint> ConfilictAddressHashes { get; set; } = [];

    internal static Dictionary<uint, AtlasSprite> Sprite2Atlas { get; set; } = [];

    /// <summary>The hash by which an address is known everywhere; 0 for the empty one.</summary>
    public static uint GetAddressRealHash(in ZResAddress address)
    {
        if (address.IsEmpty)
            return 0;
        return ConfilictAddressHashes.Count > 0 && ConfilictAddressHashes.TryGetValue(address.Hash128, out var given) ? given : ZMisc.Hash33(address.Span);
    }

    /// <summary>A texture and its sprite have one address but are registered apart.</summary>
    public static uint GetSubAssetAddressHash(uint mainAddressHash, Type type) =>
        type == typeof(Sprite) ? ZMisc.AppendHash(mainAddressHash, SUB_ASSET_SPRITE_NAME) : mainAddressHash;

    /// <returns>Whether the kind is a part of another one, which then is <paramref name="mainType"/>.</returns>
    public static bool TransferSubAssetTypeToMainAssetType(Type type, out Type mainType)
    {
        var isSub = type == typeof(Sprite);
        mainType = isSub ? typeof(Texture2D) : type;
        return isSub;
    }
}
