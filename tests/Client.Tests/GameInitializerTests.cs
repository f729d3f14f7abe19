/*
 * Checks the pace and the failure path of GameInitializer on a headless engine that each test
 * starts and stops itself. Make wraps a piece of work so that its start is noted with the frame
 * number, and Run drives 19 frames by hand. The tests compare these notes and the status of the
 * returned task.
 */
using DAraz.Interface;
using Orvex.Core;
using VeltEngine;

namespace Client.Tests;

public sealed class GameInitializerTests : IDisposable
{
    readonly List<string> starts = [];
    int frame;

    public GameInitializerTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    sealed class Initializer(Func<VeltTask> work) : IInitAsync
    {
        public VeltTask InitAsync() => work();
    }

    Initializer Make(string name, Func<VeltTask> work) => new(() =>
    {
        starts.Add($"{name}@{frame}");
        return work();
    });

    VeltTask Run(params IInitAsync[] initializers)
    {
        // The second argument is what the initializer calls upon a failure, and it leaves the note
        // "explained".
        var initializer = new GameInitializer(initializers, () => Make("explained", () => VeltTask.Completed).InitAsync());
        var task = initializer.Run();
        for (frame = 1; frame < 20; frame++)
        {
            // Comes before the engine's step, so the work started here is noted under the number
            // of this frame.
            initializer.Update();
            EngineHost.Step(0.02f);
        }
        return task;
    }

    [Fact]
    public void Initializers_start_in_frames_of_their_own_once_the_one_before_is_done()
    {
        var task = Run(Make("ready", () => VeltTask.Completed), Make("slow", () => VeltTask.DelayFrame(4)), Make("last", () => VeltTask.Completed));
        // The slow one starts in frame 2 and takes 4 frames, so the last can start in frame 6.
        Assert.Equal(["ready@1", "slow@2", "last@6"], starts);
        Assert.Equal(VeltTaskStatus.Succeeded, task.Status);
    }

    [Fact]
    public void One_that_fails_ends_the_start_at_its_place()
    {
        var task = Run(Make("ready", () => VeltTask.Completed), Make("broken", () => throw new IOException("no disk")), Make("never", () => VeltTask.Completed));
        Assert.Equal(["ready@1", "broken@2", "explained@2"], starts);
        // A failed start neither succeeds nor faults: whoever awaits it does not go on.
        Assert.Equal(VeltTaskStatus.Pending, task.Status);
    }
}
