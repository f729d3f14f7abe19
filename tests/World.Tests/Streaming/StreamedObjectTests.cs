/*
 * Streams small scenes written by StreamFile and looks at which objects are drawn for a place and
 * a setting. Stream replaces the entities and settles, Jump moves the player and settles again,
 * and MeshesOf then lists what is drawn for a uuid. Changes to static state need frames to pass
 * before they can be seen.
 */
using Orvex.Core;
using Orvex.Streaming;
using Orvex.Streaming.Quarn;
using StreamedFiles;
using VeltEngine.Entities;

namespace World.Tests.Streaming;

public sealed class StreamedObjectTests
{
    const string Oak = "lands/world/props/oak/oak_lod", Paint = "lands/solid";

    static readonly Vector3 Here = new(0, 10, 0);

    /// <summary>Its levels end at 10, 20 and 40 metres.</summary>
    static StreamFile.Thing Tree(uint uuid, float x, float scale = 1, byte bits = 0) =>
        new(uuid, new(x, 10, 0), scale, [10, 20, 40], [Oak + 0, Oak + 1, Oak + 2], Paint, bits);

    /// <summary>
    /// Ends grow with the scale: at 2 the levels end at 20, 40 and 80, and the end itself belongs
    /// to the next level. With a bias of 0.5 the last one ends at 40 x (0.3 x 0.5 + 0.7) = 34,
    /// between 33 and 39.
    /// </summary>
    [Theory]
    [InlineData(2, 19.9f, 1, false, 0)]
    [InlineData(2, 20, 1, false, 1)]
    [InlineData(2, 79.9f, 1, false, 2)]
    [InlineData(2, 80, 1, false, -1)]
    [InlineData(1, 39, 0.5f, false, -1)]    // half as far, but for the last level
    [InlineData(1, 33, 0.5f, false, 2)]     // which reaches 0.85 times as far
    [InlineData(1, 5, 1, true, 1)]          // in low quality the finest level is left out
    [InlineData(1, 41, 1, true, -1)]
    public void The_level_follows_distance_size_and_quality(float scale, float distance, float bias, bool isLowQuality, int expected)
    {
        using var land = new StreamedLand();
        (GlobalParameters.LodBiasSqr, GlobalParameters.ProtectedLodBiasSqr, GlobalParameters.SceneLowQuality) = (bias * bias, (0.3f * bias + 0.7f) * (0.3f * bias + 0.7f), isLowQuality);
        land.Stream(new() { Things = [Tree(1, distance, scale, 1)] }, Here);
        (GlobalParameters.LodBiasSqr, GlobalParameters.ProtectedLodBiasSqr, GlobalParameters.SceneLowQuality) = (1, 1, false);
        // The settings are back to normal by now, but no frame has run since, so their effect is
        // still there.
        Assert.Equal(expected < 0 ? [] : [$"oak_lod{expected}"], StreamedLand.MeshesOf(1));
    }

    [Fact]
    public void Layers_stories_and_clouds_switch_their_things()
    {
        using var land = new StreamedLand();
        land.Stream(new()
        {
            CloudHeight = 100,
            Things = [Tree(1, 5), Tree(2, 5, 9), Tree(3, 5), Tree(4, 5, 9, 2 << 2)],
            Layers = [new(1, 10, [2], Here, 12, 0), new(4, 11, [3], Here, 5, 7)],
        }, Here);
        // Inner layers show within eight times their radius, stories while they are open, some things above the clouds only.
        GlobalParameters.SubLevelDirty = true;
        land.Settle();
        Assert.Equal([1, 1, 0, 0], Shown());

        // The story opens by its InternalToken 7, not by its Token 11.
        StreamingQuarnConf.OpenedStorySceneTokens.Add(7);
        GlobalParameters.SubLevelDirty = true;
        land.Settle();
        Assert.Equal([1, 1, 1, 0], Shown());

        // This is 5 above the clouds and 95 from Here. Tree 2 stays, as its layer reaches 8 x 12 =
        // 96; trees 1 and 3 end at 40.
        land.Jump(new(0, 105, 0));
        Assert.Equal([0, 1, 0, 1], Shown());
        land.Jump(Here);
        Assert.Equal([1, 1, 1, 0], Shown());

        static int[] Shown() => [.. Enumerable.Range(1, 4).Select(uuid => StreamedLand.MeshesOf((uint)uuid).Length)];
    }

    [Fact]
    public void From_afar_a_group_shows_one_thing_in_place_of_many_and_never_nothing()
    {
        using var land = new StreamedLand();
        // The proxy is given by its place in Things, 2 being tree 3, but the children by uuid. At
        // scale 10 a tree reaches 400, so at 150 only the group can hide one.
        land.Stream(new()
        {
            Things = [Tree(1, 0, 10), Tree(2, 4, 10), Tree(3, 2, 10)],
            Groups = [new(2, [1, 2], 100, Here, 5)],
        }, Here);
        Assert.Equal((true, true, false), Shown());
        foreach (var (x, expected) in new[] { (150, (false, false, true)), (20, (true, true, false)) })
        {
            // Checked after each frame, as a gap during the change would be gone by the time Jump
            // returns.
            land.Jump(new(x, 10, 0), () => Assert.NotEqual((false, false, false), Shown()));
            Assert.Equal(expected, Shown());
        }

        static (bool, bool, bool) Shown() => (StreamedLand.MeshesOf(1).Length > 0, StreamedLand.MeshesOf(2).Length > 0, StreamedLand.MeshesOf(3).Length > 0);
    }

    [Fact]
    public void Single_things_are_hidden_and_shown_by_their_id()
    {
        using var land = new StreamedLand();
        // Tree 2 starts hidden. Switching goes by the ids 70 and 71, looking by uuid.
        land.Stream(new() { Things = [Tree(1, 5), Tree(2, 5)], SceneObjects = [(1, 70, true), (2, 71, false)] }, Here);
        Assert.Equal((1, 0), (StreamedLand.MeshesOf(1).Length, StreamedLand.MeshesOf(2).Length));
        StreamingManager.Instance.RefreshSceneObjState(70, false);
        StreamingManager.Instance.RefreshSceneObjState(71, true);
        land.Rest(2);
        Assert.Equal((0, 1), (StreamedLand.MeshesOf(1).Length, StreamedLand.MeshesOf(2).Length));
    }

    [Fact]
    public void Things_of_a_template_come_near_the_player_and_go_again()
    {
        using var land = new StreamedLand();
        land.Stream(new() { Raws = [new(1, new(0, 10, 0), "samples/crate", 50, 2), new(2, new(0, 10, 3), "samples/crate", 0, 1)] }, Here);
        var root = EntityManager.EntityRoot!.Transform;
        Assert.Equal(2, root.ChildCount);
        // 60 is beyond the first crate's 50. The second has a distance of 0, yet it stays here and
        // is gone only at 250.
        land.Jump(new(60, 10, 0));
        Assert.Equal(1, root.ChildCount);
        land.Jump(new(250, 10, 0));
        Assert.Equal(0, root.ChildCount);
        land.Jump(Here);
        Assert.Equal(2, root.ChildCount);
    }

    [Fact]
    public void A_damaged_file_gives_an_error_and_no_scene()
    {
        using var land = new StreamedLand();
        // Fills each list, so that damage can hit any section. Rotation 0 is the place of the only
        // entry in Rotations.
        var file = new StreamFile
        {
            Things = [Tree(1, 5), Tree(2, 9) with { Rotation = 0 }, Tree(3, 5)], Layers = [new(1, 10, [2], Here, 12, 0), new(4, 11, [3], Here, 5, 7)],
            Raws = [new(4, Here, "samples/crate", 50, 2)], SceneObjects = [(1, 70, true)], Rotations = [(Vector3.Up, true)], Groups = [new(2, [1, 2], 100, Here, 5)],
        }.Write();
        var before = EntityWorld.Default!.Store.Count;
        var chance = new Random(3);
        var refused = 0;
        for (var round = 0; round < 3000; round++)
        {
            var bytes = file.ToArray();
            // First each length from 0 to one byte short of the whole, then one byte overwritten
            // at random in a fresh copy.
            if (round < file.Length)
                bytes = bytes[..round];
            else
                bytes[chance.Next(bytes.Length)] = (byte)chance.Next(256);
            // The round before may have been let through and left its entities.
            EntityManager.Clear();
            try
            {
                EntityManager.Setup(bytes);
                // What is let through must not harm the systems either.
                land.Rest(2);
            }
            catch (InvalidDataException)
            {
                refused++;
                EntityManager.Clear();
                Assert.Equal(before, EntityWorld.Default.Store.Count);
            }
        }
        // Refusals may fall at most 8 short of the number of cuts, and at least one round must get
        // through. An exception of another type would have ended the test before this.
        Assert.InRange(refused, file.Length - 8, 2999);
    }
}
