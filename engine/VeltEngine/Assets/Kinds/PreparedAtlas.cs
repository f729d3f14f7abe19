/*
 * Makes all sprites of an atlas from one array of records, in Fill, once their textures exist.
 */
using MemoryPack;

namespace VeltEngine;

sealed class PreparedAtlas : PreparedAsset
{
    readonly SpriteData[] sprites;

    public PreparedAtlas(ReadOnlySpan<byte> content)
    {
        sprites = MemoryPackSerializer.Deserialize<SpriteData[]>(content)!;
        // Sprites that share a texture ask for it once; Fill finds its position again by key.
        References = [.. sprites.Select(sprite => sprite.Texture).Distinct()];
    }

    public override VeltObject Create() => new SpriteAtlas();

    public override void Fill(VeltObject created, VeltObject?[] references) => ((SpriteAtlas)created).Fill(sprites.Select(data =>
    {
        var sprite = PreparedSprite.Create(data);
        sprite.Texture = references[Array.IndexOf(References, data.Texture)] as Texture2D;
        return sprite;
    }));
}
