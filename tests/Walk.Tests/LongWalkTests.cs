extern alias server;

using Orvex;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;
using ZPhysx.Velt;
using ZResource;

namespace Walk.Tests;

[Collection(nameof(RunningGame))]
public sealed class LongWalkTests(RunningGame game)
{
    const int FirstScene = 101, SecondScene = 102, Visitors = 200, StrideSeconds = 6, RestSeconds = 60;
    const float Frame = 0.25f, ArrivalFrame = 0.01f;

    static readonly KeyCode[] ways = [KeyCode.W, KeyCode.A, KeyCode.S, KeyCode.D];

    readonly Random random = new(3);

    /// <summary>What waits in pools and caches to be used again does not count.</summary>
    static (int Entities, int Assets, int Behaviours, int Streamed, int Colliders) Counts => (
        ZEntityMgr.Instance.EntityDict.Count, ResourceManager.AssetCache.Values.Count(asset => !asset.Unused), VeltObject.FindAll<VeltBehaviour>().Length,
        EntityWorld.Default!.Store.Count, PhysxContext.DefaultStaticActor?.ColliderCount ?? 0);

    /// <summary>An hour, played fast: to and fro between two scenes, among many others.</summary>
    [Fact]
    public void A_long_walk_leaves_nothing_behind()
    {
        game.Until(() => !SceneSwitchController.Instance.IsRunning);
        var faults = new List<string>();
        void Note(LogKind kind, string message, string trace)
        {
            if (kind != LogKind.Log)
                lock (faults)
                    faults.Add(message);
        }

        Application.LogReceivedThreaded += Note;
        Walk(4, 30);
        var (counts, memory) = (Counts, GC.GetTotalMemory(true));
        Walk(20, 180);
        Application.LogReceivedThreaded -= Note;
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // A look that all share may stay, and pools may have grown; what each change of scene left would be more.
        var left = Counts;
        Assert.Equal((counts.Entities, counts.Streamed, counts.Colliders), (left.Entities, left.Streamed, left.Colliders));
        Assert.InRange(left.Assets, 0, counts.Assets + 10);
        Assert.InRange(left.Behaviours, 0, counts.Behaviours + 40);
        Assert.InRange(GC.GetTotalMemory(true), 0, memory * 2);
    }

    /// <param name="leg">Seconds before each change of scene.</param>
    void Walk(int changes, int leg)
    {
        using var world = new LocalWorld(new() { Visitors = Visitors }) { Frame = Frame };
        var player = world.SignIn("ada");
        for (var i = 0; i < changes; i++)
        {
            Arrive();
            for (var left = leg; left > 0; left -= StrideSeconds)
                Stride(world, ways[random.Next(ways.Length)]);
            // The way may have led through an arch.
            Arrive();
            player.Order(player.Scene.Id == FirstScene ? SecondScene : FirstScene);
            world.StepUntil(() => SceneSwitchController.Instance.IsRunning);
        }
        Arrive();
        world.SignOut();
        // What nobody uses any more stays for some seconds.
        for (var time = 0f; time < RestSeconds; time += Frame)
            EngineHost.Step(Frame);
        world.Await(Trim());

        // Messages and files keep their own pace: in long frames a server seems lost that only takes its time.
        void Arrive()
        {
            world.Frame = ArrivalFrame;
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            world.Frame = Frame;
        }

        static async VeltTask<bool> Trim()
        {
            await ZResLoader.Instance.Trim();
            return true;
        }
    }

    static void Stride(LocalWorld world, KeyCode key)
    {
        Input.Push(new(InputKind.KeyDown, 0, (int)key, 0, 0));
        float left = StrideSeconds;
        world.StepUntil(() => (left -= Frame) < 0);
        Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
    }
}
