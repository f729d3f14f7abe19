/*
 * Checks that CombineRegion merges the pictures of single regions into one mask with a colour for
 * each state. The test fills the component's private fields by reflection, calls its two steps in
 * order and reads one pixel from each quarter of the result. Quarter paints the region pictures,
 * which do not overlap.
 */
using System.Reflection;
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    const int Land = 5, FogSize = 8;

    /// <summary>Hidden regions are red, those that open just now green, open ones blue; each covers a quarter, and nothing the last.</summary>
    [Fact]
    public void Regions_of_a_map_make_one_mask()
    {
        var node = new Scenode("fog");
        var regions = node.AddComponent<CombineRegion>();
        Field("combineRegionMaterial").SetValue(regions, new Material(Shader.Find("Farshore/MapRegions")!));
        foreach (var size in new[] { "width", "height", "rtWidth", "rtHeight" })
            Field(size).SetValue(regions, FogSize);
        (regions.lockIndex, regions.unlockingIndex, regions.unlockIndex) = ([0], [2], [1]);
        var pictures = (Dictionary<string, Texture2D>)Field("regionTextureDict").GetValue(regions)!;
        // The keys are the land and the region, "5_0" to "5_2"; with them in the dictionary the
        // pictures need not be loaded.
        for (var region = 0; region < 3; region++)
            pictures.Add($"{Land}_{region}", Quarter(region));
        regions.GetTexture2DArray(Land);
        regions.GetCombineRegionRT(Land);

        var mask = StoredPicture.Read((RenderTexture)Field("combineRegionRT").GetValue(regions)!).GetPixels<Color32>();
        // One pixel in from each corner, at 9, 14, 49 and 54, which lie in quarters 0 to 3.
        Color32[] seen = [mask[1 + FogSize], mask[FogSize - 2 + FogSize], mask[1 + (FogSize - 2) * FogSize], mask[FogSize - 2 + (FogSize - 2) * FogSize]];
        pictures.Clear();
        VeltObject.DestroyImmediate(node);
        Assert.Equal(["255 0 0", "0 0 255", "0 255 0", "0 0 0"], seen.Select(pixel => $"{pixel.R} {pixel.G} {pixel.B}"));

        static FieldInfo Field(string name) => typeof(CombineRegion).GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!;
    }

    static Texture2D Quarter(int region)
    {
        var picture = new Texture2D(FogSize, FogSize, TextureFormat.RGBA32, mips: false, linear: true);
        var texels = picture.GetPixels<Color32>();
        // Column half plus twice the row half gives the quarter: texel 14 is in column 6, row 1,
        // so 1 + 0 = 1; texel 49 is in column 1, row 6, so 0 + 2 = 2.
        for (var i = 0; i < texels.Length; i++)
            texels[i] = i % FogSize / (FogSize / 2) + i / FogSize / (FogSize / 2) * 2 == region ? new(255, 255, 255, 255) : new(0, 0, 0, 255);
        picture.Apply(false);
        return picture;
    }
}
