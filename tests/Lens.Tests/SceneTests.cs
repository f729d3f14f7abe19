/*
 * Checks the ground, its mesh and the sky of a scene. The first test assembles a terrain piece
 * under an inactive node and reads what TerrainVTMgr holds once the node is active and once it no
 * longer is. The others call TerrainVTTools and FarshoreEnvMgr directly and compare the outcome.
 * Each body runs through GpuThread.Run.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using Orvex.ZGame;
using VeltEngine;

namespace Lens.Tests;

/// <summary>What a scene brings by itself.</summary>
public class SceneTests
{
    [Fact]
    public void Ground_of_a_scene_gets_into_the_pictures_from_above_while_it_is_there() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        // Or-ing turns the terrain pass on and leaves the other passes as they were.
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is TerrainVTPass;
        EngineHost.Step(0.01f);
        var scene = new Scenode("upper ground");
        // Inactive while it is put together, so the piece has its parent and place before
        // SetActive(true) below.
        scene.SetActive(false);
        scene.AddComponent<TerrainVTExt>();
        var piece = ZTerrainDataLoader.CreateTerrainObject(village.Content.Load<ZTerrainData>("scenes/world_terrains/world_terrain_2_1_ztd")!);
        piece.Transform.SetParent(scene.Transform, false);
        piece.Transform.Position = new(256, 90, 128);

        scene.SetActive(true);
        // The numbers are least x, least z, greatest x and greatest z: the piece at x 256, z 128
        // ends 128 further on both axes, and its height of 90 does not enter.
        Assert.Equal([default, new(256, 128, 384, 256)], TerrainVTMgr.Instance.LoadTerrainSizes.ToArray());
        EngineHost.Step(0.01f);
        scene.SetActive(false);
        Assert.Empty(TerrainVTMgr.Instance.TerrainInfoList);
        VeltObject.DestroyImmediate(scene);
        Assert.Empty(village.Log);
    });

    [Fact]
    public void Cells_cover_the_ground_and_face_the_sky() => GpuThread.Run(() =>
    {
        var mesh = TerrainVTTools.GenerateMesh(3, 2, new(6, 10));
        var places = new List<Vector3>();
        mesh.GetVertices(places);
        // Half the cross product is a triangle's area along its normal. A cell is 6/3 by 10/2, so
        // it has two triangles of area 5, which makes 12; a reversed winding would give -5.
        var areas = mesh.IndicesOf(0).ToArray().Chunk(3).Select(c => Vector3.Cross(places[c[1]] - places[c[0]], places[c[2]] - places[c[0]]) / 2).ToArray();
        Assert.Equal(Enumerable.Repeat(new Vector3(0, 5, 0), 12), areas);
        Assert.Equal((Vector3.Zero, new Vector3(6, 0, 10)), (mesh.Bounds.Min, mesh.Bounds.Max));
    });

    [Fact]
    public void Volumes_take_the_clouds_of_the_sky_over() => GpuThread.Run(() =>
    {
        var node = new Scenode("environment");
        node.SetActive(false);
        var volume = node.AddComponent<Volume>();
        volume.SharedProfile = new VolumeProfile();
        var settings = volume.SharedProfile.Add<ZFarshoreWeatherParamsVolume>();
        var land = node.AddComponent<FarshoreEnvMgr>();
        var sky = new Material(Shader.Find("Velt/Unlit")!);
        foreach (var (name, opacity) in ((string, float)[])[("Clouds_OpacityH01", 0.25f), ("Clouds_OpacityS01", 0.5f), ("Clouds_OpacityZ01", 0.75f), ("Ring_Opacity", 3)])
            sky.SetFloat(Shader.PropertyId(name), opacity);
        // The field is private and found by its name; if it is renamed, GetField gives null and
        // the test breaks off here.
        typeof(FarshoreEnvMgr).GetField("skyboxMat", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(land, sky);
        land.GetWeatherParamsVolume.Init(volume, true);

        land.ImportSkyToVolume();
        // Four different numbers reveal a mix-up, and the 3 has to arrive without being cut to 1.
        Assert.Equal((0.25f, 0.5f, 0.75f, 3f), (settings.CloudHOpacity.Value, settings.CloudSOpacity.Value, settings.CloudZOpacity.Value, settings.RingOpacity.Value));
        VeltObject.DestroyImmediate(node);
    });
}
