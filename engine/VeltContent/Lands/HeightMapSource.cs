/*
 * Samples the land's heights one cell apart and stores them as a texture of single floats, row by
 * row from the south. Each is scaled to run from 0 at the land's Bottom to 1 at its Top, so a
 * reader needs both to get metres back.
 */
using System.Runtime.InteropServices;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>Heights of a whole land for ground that the graphics device makes, at the vertices of the finest tiles.</summary>
sealed class HeightMapSource(Landscape land) : ContentSource(land.File, land.HeightMapAddress)
{
    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Texture)];

    public override string OriginIn(SourceView build) => land.GroundIn(build.Store);

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var cell = Landscape.CellSizes[0];
        int columns = land.Width / cell + 1, rows = land.Depth / cell + 1;
        var heights = new float[columns * rows];
        // With 5 columns, i = 7 is column 2 of row 1.
        for (var i = 0; i < heights.Length; i++)
            heights[i] = (land.Heights[i % columns * cell, i / columns * cell] - land.Bottom) / (land.Top - land.Bottom);
        yield return new(Address, AssetKind.Texture, new TextureData
        {
            Width = columns, Height = rows, ArrayFormat = GraphicsFormat.R32_SFloat, Wrap = TextureWrap.Clamp, Filter = FilterMode.Bilinear, Texels = MemoryMarshal.AsBytes(heights.AsSpan()).ToArray(),
        }.Write());
    }
}
