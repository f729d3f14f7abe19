/*
 * Checks the culling that hides things behind others by means of a depth map. ZHizCull gets a list
 * of bounds, the depth and cull passes work on them during engine steps, and the answers come back
 * through OnCullingResult, one word for each bound in the order given. ZHizCull.Instance outlives
 * the test, so handlers and player position are taken back at the end.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class OcclusionTests
{
    [Theory]
    [InlineData(1920, 1080, 1024, 10)]
    [InlineData(1280, 720, 512, 9)]
    [InlineData(856, 480, 256, 8)]
    [InlineData(2, 2, 1, 1)]
    public void Map_of_depths_is_a_square_of_half_the_picture(int width, int height, int side, int levels) => Assert.Equal((side, levels), HizMapData.SizeFor(new(width, height)));

    [Fact]
    public void What_stands_wholly_behind_a_wall_is_hidden() => GpuThread.Run(() =>
    {
        ZHizCull.Instance.Init();
        using var village = new Village();
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZHizMapPass or ZHizCullPass;
        Village.Draw(withAll: true);
        var eye = village.Eye.Transform;
        // High above the village, so that nothing else is in the way.
        (eye.Position, eye.Rotation) = (new(600, 300, 500), Quaternion.LookRotation(new(0, 0, 1)));
        village.PutWall(eye.Position + new Vector3(0, 0, 20), 6);

        (Vector3 Off, float Size, bool IsHidden)[] things =
        [
            (new(0, 0, 40), 2, true), (new(3, 3, 40), 1, true), (new(0, 0, 300), 20, true),
            (new(0, 0, 10), 2, false), (new(0, 0, 40), 14, false), (new(6, 0, 40), 2, false), (new(0, 0, 20), 0.5f, false),
            (new(0, 60, 40), 2, false), (new(0, 0, -40), 2, false), (new(0, 0, 0), 2, false), (new(0, 0, 5000), 2, true),
        ];
        var answers = new List<uint[]>();
        void Note(ReadOnlySpan<uint> words) => answers.Add(words.ToArray());
        ZHizCull.Instance.OnCullingResult += Note;
        ZHizCull.Instance.SetCullInput(Array.ConvertAll(things, thing => new Bounds(eye.Position + thing.Off, Vector3.One * thing.Size)));

        uint[] Answer(int frames = 6)
        {
            answers.Clear();
            for (; frames > 0; frames--)
                EngineHost.Step(0.01f);
            Readback.WaitAll();
            // Results arrive some frames late, so the last one counts after several steps and a
            // wait.
            return answers[^1];
        }

        Assert.Equal(things.Select(thing => thing.IsHidden), Answer().Select(word => word == 1));
        ZHizCull.Instance.SetPlayerPosition(eye.Position + new Vector3(0, 0, 45));
        // The player now stands at 45, so the two boxes at 40 must show, though the wall still
        // covers them; the one at 300 stays hidden.
        Assert.Equal([0u, 0u, 1u], Answer()[..3]);

        // Nothing new comes while the pass is off, so nothing may stay hidden.
        var resets = 0;
        void Count() => resets++;
        ZHizCull.Instance.OnCullUpdate += Count;
        ZHizMapPass.IsRuntimeActive = false;
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        // Two frames pass with the pass off, yet the reset is announced once.
        Assert.Equal(1, resets);

        ZHizCull.Instance.OnCullUpdate -= Count;
        ZHizCull.Instance.OnCullingResult -= Note;
        ZHizCull.Instance.SetPlayerPosition(default);
        ZHizCull.Instance.UnInit();
        Assert.Empty(village.Log);
    });
}
