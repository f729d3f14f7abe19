/*
 * Makes two assets of one picture under the same address, told apart by their kind. The sprite
 * holds the texture's key, so the key is looked up first and also handed on beside the sprite's
 * data.
 */
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Images;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>A picture: a texture and the sprite that shows all of it.</summary>
sealed class ImageSource(string file, string address, TextureSettings settings) : ContentSource(file, address)
{
    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Texture), (Address, AssetKind.Sprite)];

    /// <summary>
    /// The texture's key belongs here because the sprite's bytes contain it: a new key has to give
    /// a new sprite even if picture and settings are the same.
    /// </summary>
    public override string OriginIn(SourceView build) => $"{build.Store.HashOf(File)} {ContentJson.Write(settings)} {TextureIn(build)}";

    AssetKey TextureIn(SourceView build) => build.Reference(Address, AssetKind.Texture)!.Value;

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var picture = Picture.Read(File);
        var texture = TextureIn(build);
        var sprite = MakeSprite(settings, picture, texture, Path.GetFileName(Address), 0, 0);
        yield return new(Address, AssetKind.Texture, settings.MakeData(picture).Write());
        yield return new(Address, AssetKind.Sprite, MemoryPackSerializer.Serialize(sprite), texture);
    }

    /// <summary>
    /// The place x, y is 0, 0 for a texture of its own, as in Build. The settings need four border
    /// numbers and two for the pivot.
    /// </summary>
    public static SpriteData MakeSprite(TextureSettings settings, Picture picture, AssetKey texture, string name, int x, int y) => new()
    {
        Name = name,
        Texture = texture,
        Rect = new(x, y, picture.Width, picture.Height),
        TextureRect = new(x, y, picture.Width, picture.Height),
        Border = new(settings.Border[0], settings.Border[1], settings.Border[2], settings.Border[3]),
        Pivot = new(settings.Pivot[0], settings.Pivot[1]),
        PixelsPerUnit = settings.PixelsPerUnit,
    };
}
