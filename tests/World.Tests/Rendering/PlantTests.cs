/*
 * Checks the vegetation from its stored files to the finished picture. The drawing tests take one
 * picture with plants and compare it with others: plants hidden, culled on the device, or seen
 * again after turning away. The reading tests go through a chunk file and the thinned meshes
 * without drawing. ZVegetationMgr is a single instance that outlives a test, so the tests put its
 * drawers and its visibility back and clear its land.
 */
using Engine.Tests;
using DAraz;
using Data.Tests;
using Engine.Tests.Content;
using Halvor.Rendering;
using Landscapes;
using Orvex.Utility.Quality;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class PlantTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_device_finds_the_plants_that_the_processor_finds(bool behindThings) => GpuThread.Run(() =>
    {
        var plants = ZVegetationMgr.Instance;
        using var village = new Village();
        // A wider ring of blocks than the one set again at the end. The manager is shared, so the
        // smaller ring has to come back for the tests that follow.
        plants.ResetDrawers((int)EVegetationBlocks.E7x7);
        village.ShowAt(12);
        var before = StoredPicture.Read(FrameTarget.Texture);
        plants.ForceInvisible = true;
        village.ShowAt(12);
        // Shows that plants make up at least a tenth of the measured difference. Without this, the
        // close match demanded below could be met by a picture with no plants in it.
        Assert.InRange(StoredPicture.Difference(before, StoredPicture.Read(FrameTarget.Texture)), 0.1, 1);
        plants.ForceInvisible = false;

        // The village starts with these passes off. The |= only switches on and leaves the others
        // as they were; && binds tighter than ||, so ZHizMapPass joins only when behindThings is
        // true.
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZVegetationCullPass or ZVegetationDrawPreZPass || behindThings && pass is ZHizMapPass;
        village.ShowAt(12);
        Assert.InRange(StoredPicture.Difference(before, StoredPicture.Read(FrameTarget.Texture)), 0, 0.01);
        // Each kind's depth came first.
        var kinds = Draws(plants.Draw);
        Assert.InRange(kinds, 1, 100);
        Assert.Equal(kinds, Draws(plants.PreZDepth));

        // What left the view makes room for what came into it.
        village.Look(331, 590, 55, 200, 588, 51.5f);
        village.ShowAt(12);
        village.Look(331, 590, 55, 460, 588, 51.5f);
        village.ShowAt(12);
        Assert.InRange(StoredPicture.Difference(before, StoredPicture.Read(FrameTarget.Texture)), 0, 0.01);
        // Nobody stands there, but a camera may for a frame.
        village.Eye.Transform.Position = Vector3.One * -1e30f;
        village.ShowAt(12);
        plants.ResetDrawers((int)EVegetationBlocks.E3x3);
        Assert.Empty(village.Log);
    });

    /// <summary>By the well of the village, in the client's space.</summary>
    [Fact]
    public void Placed_plants_stand_where_they_were_put()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        using var content = ContentFolder.OfProgram(ContentFolder.Lands);
        content.Open();
        var data = content.Load<ZVegetationData>("vegetation/world")!;
        var well = new Vector3(412, 46.5f, 427);
        // Chunks are numbered row by row. Each coordinate is cut to a whole number by itself
        // before the row is multiplied by the width; cutting the sum instead would give a wrong
        // index.
        var chunk = (int)(well.X / ZVegetationChunk.CHUNK_SIZE) + (int)(well.Z / ZVegetationChunk.CHUNK_SIZE) * data.ChunkWidth;
        var file = content.Load<LoadedText>($"vegetation/world/{chunk}")!.Bytes;
        // Flattens blocks, items and places into one list, and keeps the bounds of its block with
        // each plant for the check below.
        var placed = ZVegetationChunk.Read(data, file).Blocks.SelectMany(block => block.Items.SelectMany(item => item.Places).Select(plant => (block.Bounds, plant))).ToList();
        Assert.Equal(14, placed.Count);
        Assert.All(placed, each =>
        {
            Assert.True(each.Bounds.Contains(each.plant.Position));
            // The height is replaced by the well's, so only the distance over the ground counts:
            // the plants form a ring of 2.2 metres.
            Assert.Equal(2.2f, (each.plant.Position with { Y = well.Y } - well).Length, 0.01f);
            // Sine and cosine of a bare angle would have the length 1. Here the length is 1.3, so
            // the pair carries the plant's size as well as its turn.
            Assert.Equal(1.3f, MathF.Sqrt(each.plant.Sine * each.plant.Sine + each.plant.Cosine * each.plant.Cosine), 0.001f);
        });
        // A file that lacks its last 100 bytes must fail to read, not yield fewer plants.
        Assert.ThrowsAny<Exception>(() => ZVegetationChunk.Read(data, file.AsSpan(..^100)));
    }

    /// <summary>The well again, in a land that says nothing of its ground and of its plants only what they look like.</summary>
    [Fact]
    public void Placed_plants_are_seen_where_nothing_grows() => GpuThread.Run(() =>
    {
        using var running = new RunningLoader();
        running.Finish(ZRenderPipelineAsset.Use());
        Village.Draw(withAll: false);
        var land = running.Finish(running.Loader.LoadAssetAsync<ZVegetationData>("vegetation/world", ZCancelSource.NeverCancelToken))!;
        land.Ground = null;
        // The types keep only their id, two meshes and the material. This has to be done before
        // Preload and GrowAround, which are to work from the stripped land.
        land.ItemTypeList = land.ItemTypeList.ConvertAll(type => new ZVegetationType { ItemUID = type.ItemUID, Lod0DrawMesh = type.Lod0DrawMesh, Lod2DrawMesh = type.Lod2DrawMesh, DrawMat = type.DrawMat });
        var (plants, well, eye) = (ZVegetationMgr.Instance, new Vector3(412, 46.5f, 427), new Scenode("eye") { Tag = "MainCamera" }.AddComponent<Camera>());
        eye.Transform.Position = well + new Vector3(0, 1, -6);
        running.Finish(plants.Preload("world", 0));
        plants.GrowAround(well);
        running.Pass(1);
        var with = StoredPicture.Read(FrameTarget.Texture);
        plants.ForceInvisible = true;
        running.Pass(1);
        plants.ForceInvisible = false;
        plants.Clear();
        RenderPipelineAsset.Current = null;
        Assert.InRange(StoredPicture.Difference(with, StoredPicture.Read(FrameTarget.Texture)), 0.005, 0.5);
    });

    [Theory]
    [InlineData("grass_short", 30)]   // straight blades are one triangle each anyway
    [InlineData("grass_tall", 13)]    // instead of 39
    public void Thin_plants_have_one_triangle_for_a_blade(string plant, int triangles)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        using var content = ContentFolder.OfProgram(ContentFolder.Lands);
        content.Open();
        // Three indices make a triangle, so 13 triangles need 39 indices.
        Assert.Equal((uint)triangles * 3, content.Load<Mesh>($"vegetation/world/{plant}_thin")!.IndexCount(0));
    }

    /// <summary>
    /// Counts the indirect draws in the dumped text: the pieces between the word are one more than
    /// its occurrences, so two draws give three pieces. The text is taken before the list goes back
    /// to the pool.
    /// </summary>
    static int Draws(Action<CommandList> draw)
    {
        var list = CommandList.Get();
        draw(list);
        var told = list.Dump();
        CommandList.Return(list);
        return told.Split(" indirect ").Length - 1;
    }
}
