using System.Buffers;

namespace VeltEngine;

/// <summary>Which class of asset has which kind in bundles, and how its bytes are read.</summary>
static class AssetDecoder
{
    static readonly Dictionary<Type, AssetKind> Kinds = new()
    {
        [typeof(LoadedText)] = AssetKind.Text,
        [typeof(Texture)] = AssetKind.Texture,
        [typeof(Texture2D)] = AssetKind.Texture,
        [typeof(Texture2DArray)] = AssetKind.Texture,
        [typeof(Texture3D)] = AssetKind.Texture,
        [typeof(Cubemap)] = AssetKind.Texture,
        [typeof(Sprite)] = AssetKind.Sprite,
        [typeof(SpriteAtlas)] = AssetKind.SpriteAtlas,
        [typeof(Mesh)] = AssetKind.Mesh,
        [typeof(AnimationClip)] = AssetKind.AnimationClip,
        [typeof(Material)] = AssetKind.Material,
        [typeof(Shader)] = AssetKind.Shader,
        [typeof(ComputeShader)] = AssetKind.ComputeShader,
        [typeof(Font)] = AssetKind.Font,
        [typeof(Scenode)] = AssetKind.Template,
    };

    /// <summary>Components come from templates; every class without a kind of its own is a data asset.</summary>
    public static AssetKind KindOf(Type type) =>
        Kinds.TryGetValue(type, out var kind) ? kind : type.IsAssignableTo(typeof(Component)) ? AssetKind.Template : AssetKind.Data;

    /// <summary>On any thread.</summary>
    /// <exception cref="InvalidDataException">The entry is damaged.</exception>
    public static PreparedAsset Read(BundleFile file, in BundleEntry entry) => entry.Kind switch
    {
        // These keep their bytes.
        AssetKind.Text => new PreparedText(file.Read(entry)),
        AssetKind.Texture => new PreparedTexture(file.Read(entry)),
        AssetKind.Shader => new PreparedShader(file.Read(entry), entry.Address),
        AssetKind.ComputeShader => new PreparedComputeShader(file.Read(entry), entry.Address),
        AssetKind.Font => new PreparedFont(file.Read(entry), entry.Address),
        _ => Unpack(file, entry),
    };

    /// <summary>New memory costs more than what is read into it, and all at once many assets want some.</summary>
    static PreparedAsset Unpack(BundleFile file, in BundleEntry entry)
    {
        var array = ArrayPool<byte>.Shared.Rent((int)entry.Length);
        try
        {
            var content = array.AsSpan(0, (int)entry.Length);
            file.Read(entry, content);
            return Decode(entry, content);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(array);
        }
    }

    static PreparedAsset Decode(in BundleEntry entry, ReadOnlySpan<byte> content) => entry.Kind switch
    {
        AssetKind.Sprite => new PreparedSprite(content),
        AssetKind.SpriteAtlas => new PreparedAtlas(content),
        AssetKind.Mesh => new PreparedMesh(content),
        AssetKind.AnimationClip => new PreparedClip(content),
        AssetKind.Material => new PreparedMaterial(content, entry.Address),
        AssetKind.Template or AssetKind.Scene or AssetKind.Data => new PreparedGraph(content, entry.Kind, entry.Address),
        _ => throw new InvalidDataException($"{entry.Address}: assets of kind {entry.Kind} cannot be loaded."),
    };

    /// <summary>What a reference gets: the object itself, or the component that the field or the caller wants.</summary>
    public static VeltObject? Fit(VeltObject? found, Type wanted) =>
        found is null || wanted.IsInstanceOfType(found) ? found
        : found is Scenode node && wanted.IsAssignableTo(typeof(Component)) ? node.GetComponent(wanted)
        : null;
}
