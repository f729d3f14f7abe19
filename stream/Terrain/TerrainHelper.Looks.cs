/*
 * Gives a tile's renderer the tiling, colour and mask values of its terrain layers. The values go
 * into a property block for that renderer, so that tiles with the same material can still differ;
 * the bake switch alone is set on the shared material.
 */
using VeltEngine;

namespace Orvex.ZGame;

// What a tile's layers make of the material that it shares with others.
partial class TerrainHelper
{
    const int TexLayerCount = 4;

    static readonly int usesBake = Shader.PropertyId("__USING_BAKE"), normalScale = Shader.PropertyId("_NormalScale"), hasMask = Shader.PropertyId("_HasMask");
    static readonly int[] splats = IdsOf("_Splat{0}_ST"), colours = IdsOf("_DiffuseRemapScale{0}"), maskScales = IdsOf("_MaskMapRemapScale{0}"), maskOffsets = IdsOf("_MaskMapRemapOffset{0}");
    /// <summary>
    /// Reused by each call, hence the Clear before it is filled: no value of the tile before may
    /// remain.
    /// </summary>
    static readonly MaterialPropertyBlock looks = new();

    public static void SetTerrainRenderer(MeshRenderer? renderer, ZTerrainData? data)
    {
        if (renderer is not { SharedMaterial: { } material } || data is null)
            return;
        material.SetFloat(usesBake, 1);
        if (data.terrainLayers.Length == 0)
            return;
        looks.Clear();
        Vector4 normals = Vector4.One, masks = default;
        // Layers past the fourth are ignored. A missing one gets scale one, offset zero and no
        // mask, but no tiling.
        for (var i = 0; i < TexLayerCount; i++)
        {
            var layer = i < data.terrainLayers.Length ? data.terrainLayers[i] : null;
            looks.SetVector(colours[i], layer?.diffuseRemapMax ?? Vector4.One);
            looks.SetVector(maskScales[i], layer?.maskMapRemapMax ?? Vector4.One);
            looks.SetVector(maskOffsets[i], layer?.maskMapRemapMin ?? default);
            if (layer is null)
                continue;
            var (size, offset) = (layer.tileSize, layer.tileOffset);
            // Repeats over the tile, then the shift in repeats: a tile 256 wide with a layer size
            // of 8 repeats 32 times, and an offset of 2 becomes 0.25.
            looks.SetVector(splats[i], new(data.size.X / size.X, data.size.Z / size.Y, offset.X / size.X, offset.Y / size.Y));
            (normals[i], masks[i]) = (layer.normalScale, layer.maskMapTexture is null ? 0 : 1);
        }
        looks.SetVector(normalScale, normals);
        looks.SetVector(hasMask, masks);
        renderer.SetPropertyBlock(looks);
    }

    static int[] IdsOf(string name) => [.. Enumerable.Range(0, TexLayerCount).Select(i => Shader.PropertyId(string.Format(name, i)))];
}
