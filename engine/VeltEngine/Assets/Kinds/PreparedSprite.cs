/*
 * Makes a sprite from its record, without a texture at first; Fill sets that from the only
 * reference.
 */
using MemoryPack;

namespace VeltEngine;

sealed class PreparedSprite : PreparedAsset
{
    readonly SpriteData data;

    public PreparedSprite(ReadOnlySpan<byte> content)
    {
        data = MemoryPackSerializer.Deserialize<SpriteData>(content)!;
        References = [data.Texture];
    }

    public override VeltObject Create() => Create(data);

    public override void Fill(VeltObject created, VeltObject?[] references) => ((Sprite)created).Texture = references[0] as Texture2D;

    /// <summary>
    /// PreparedAtlas uses this too. The texture stays unset, and the caller has to supply it.
    /// </summary>
    public static Sprite Create(SpriteData data) => new()
    {
        Name = data.Name, Rect = data.Rect, TextureRect = data.TextureRect, Border = data.Border, Pivot = data.Pivot,
        PixelsPerUnit = data.PixelsPerUnit,
    };
}
