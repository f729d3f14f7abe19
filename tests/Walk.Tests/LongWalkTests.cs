extern alias server;

using Orvex;
using VeltEngine;

namespace Walk.Tests;

[Collection(nameof(RunningGame))]
public sealed class LongWalkTests(RunningGame game)
{
    const int FirstScene = 101, SecondScene = 102, Visitors = 200, StrideSeconds = 6;
    const float Frame = 0.25f, ArrivalFrame = 0.01f;

    static readonly KeyCode[] ways = [KeyCode.W, KeyCode.A, KeyCode.S, KeyCode.D];

    readonly Random random = new(3);

    /// <summary>An hour, played fast: to and fro between two scenes, among many others.</summary>
    [Fact]
    public void A_long_walk_leaves_nothing_behind()
    {
        game.Until(() => !SceneSwitchController.Instance.IsRunning);
        using var faults = new Faults();
        var before = Walk(4, 30);
        var after = Walk(20, 180);
        faults.AssertNone();
        after.AssertNotMoreThan(before);
    }

    /// <param name="leg">Seconds before each change of scene.</param>
    Holdings Walk(int changes, int leg)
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
        return Holdings.After(world);

        // Messages and files keep their own pace: in long frames a server seems lost that only takes its time.
        void Arrive()
        {
            world.Frame = ArrivalFrame;
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            world.Frame = Frame;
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
