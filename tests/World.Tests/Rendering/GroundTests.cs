/*
 * Compares the village's ground drawn as meshes with the same ground made by the graphics device.
 * The pictures of the meshes are taken first, then MakeGround switches the passes on, hands over
 * the tiles and hides their meshes, and Differences measures what changed from the same view. One
 * more test divides the ground round a player without drawing it. Terrains and quality settings
 * are static, so the drawing tests put them back when they end.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

/// <summary>The village's ground once as meshes and once as the graphics device makes it.</summary>
[Collection(nameof(Yard))]
public class GroundTests
{
    /// <summary>
    /// How far a colour channel, from 0 to 255, may be off before its pixel counts as different.
    /// </summary>
    const int Tolerance = 20;

    [Fact]
    public void Ground_of_the_device_is_the_land_of_the_meshes_without_seams() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12.5f);
        var road = Village.Pixels();
        LookAtLake(village);
        village.ShowAt(12.5f);
        var lake = Village.Pixels();

        // Mesa's sharper filter looks across the edges between the pictures of the ground.
        RenderQuality.Anisotropic = AnisotropicMode.Off;
        MakeGround(village);
        village.ShowAt(12.5f);
        // The eye still looks at the lake here; only afterwards does it turn back to the road for
        // the other picture.
        Assert.InRange(Differences(lake), 0, 0.035);
        village.Look(331, 590, 55, 460, 588, 51.5f);
        village.ShowAt(12.5f);
        Assert.InRange(Differences(road), 0, 0.02);

        // A stage hides the ground no longer than it is there.
        Village.Passes.OfType<ZSsaoPass>().Single().runtimeActive = QualityGradeSetting.UseExtendRenderScale = true;
        var eye = village.Eye.Transform;
        var stage = village.PutWall(eye.Position + eye.Forward * 3, 12);
        stage.Transform.Rotation = eye.Rotation;
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        stage.SetActive(QualityGradeSetting.UseExtendRenderScale = false);
        // A single frame has to bring the ground back, or it would be seen missing when the wall
        // goes.
        EngineHost.Step(0.01f);
        Assert.InRange(Differences(road), 0, 0.04);

        // From above, where parts of several levels meet, no background shows through.
        ZSkyBoxPass.IsRuntimeActive = false;
        // Magenta does not occur in the land, so any pixel of it is a gap between parts.
        village.Eye.Background = new(1, 0, 1);
        (village.Eye.Transform.Position, village.Eye.Transform.Rotation) = (new(1024, 700, 520), Quaternion.LookRotation(Vector3.Down, Vector3.Forward));
        village.ShowAt(12.5f);
        Assert.DoesNotContain(Village.Pixels(), pixel => pixel.G < 60 && pixel.R > 150 && pixel.B > 150);
        // Makes sure that more than two levels were in view, since without several of them no
        // seams could show.
        Assert.True(ZTerrainGpuBuilder.Instance.Nodes.ToArray().DistinctBy(node => node.Lod).Count() > 2);
        TerrainVTMgr.Instance.RemoveAllTerrains();
        RenderQuality.Anisotropic = AnisotropicMode.PerTexture;
        Assert.Empty(village.Log);
    });

    [Fact]
    public void Its_pictures_are_drawn_anew_when_its_textures_come_more_finely() => GpuThread.Run(() =>
    {
        // Streaming is on only while the village is set up, so its textures fall under it and
        // later ones do not.
        RenderQuality.MipStreaming = true;
        using var village = new Village();
        RenderQuality.MipStreaming = false;
        MakeGround(village);
        village.ShowAt(12.5f);
        var fine = Village.Pixels();
        var map = (Texture2D)village.Content.Load<Material>("scenes/world_terrains/world_mat")!.GetTexture(Shader.PropertyId("_GroundMap"))!;
        map.RequestedMip = 3;
        village.ShowAt(12.5f);
        // The coarser texture must show in the ground, which proves that its kept pictures were
        // made again and not reused.
        Assert.InRange(Differences(fine), 0.03, 1);
        map.RequestedMip = 0;
        village.ShowAt(12.5f);
        Assert.InRange(Differences(fine), 0, 0.01);
        TerrainVTMgr.Instance.RemoveAllTerrains();
    });

    [Theory]
    [InlineData(750, 500, 28)]
    [InlineData(0, 0, 52)]
    [InlineData(9000, 0, 16)]
    public void Ground_is_divided_more_finely_round_the_player(float x, float z, int parts)
    {
        var builder = new ZTerrainGpuBuilder();
        builder.Cover(4096 * 4);
        Assert.True(builder.Select(new(x, 0, z), 0.75f));
        Assert.Equal(parts, builder.Nodes.Length);
        // The parts cover everything once.
        Assert.Equal(32 * 32, builder.Nodes.ToArray().Sum(node => 1 << (2 * node.Lod)));
        // Select divides anew and returns true only once the player is more than 4 away from where
        // it last did so.
        Assert.False(builder.Select(new(x + 4, 0, z), 0.75f));
        Assert.True(builder.Select(new(x + 4.01f, 0, z), 0.75f));
    }

    static void LookAtLake(Village village) => village.Look(500, 592, 52, 800, 555, 30);

    static void MakeGround(Village village)
    {
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is TerrainVTPass or ZTerrainGpuComputePass or ZTerrainGpuDrawPass or ZHizMapPass;
        EngineHost.Step(0.01f);
        var info = village.Content.Load<Orvex.ZGame.TerrainInfo>("scenes/world_terrains/world_info")!;
        // The heights must be known before the tiles are added, as the passes build the ground
        // from both.
        TerrainHelper.OnTerrainInfoLoad(info, village.Content.Load<Texture2DArray>(info.heightMapPath), null);
        foreach (var tile in village.Tiles)
        {
            TerrainVTPass.Instance!.AddTerrain(tile.Transform, new(128, 128), tile.GetComponent<MeshRenderer>()!.SharedMaterial!, 0);
            // With its mesh hidden, the ground in the picture can only come from the device.
            tile.GetComponent<MeshRenderer>()!.Enabled = false;
        }
    }

    /// <summary>
    /// The share of pixels, from 0 to 1, in which at least one channel is off by more than the
    /// tolerance.
    /// </summary>
    static double Differences(Color32[] before) => Village.Pixels().Zip(before, (a, b) =>
        Math.Abs(a.R - b.R) > Tolerance || Math.Abs(a.G - b.G) > Tolerance || Math.Abs(a.B - b.B) > Tolerance ? 1 : 0).Average();
}
