/*
 * Tests the order and timing of work within a frame. The constructor starts an engine without a
 * window and Dispose stops it; in between, frames pass only when a test calls EngineHost.Step with
 * the seconds to advance. Callbacks note when they run, and the tests compare these notes with the
 * expected order or count.
 */
using VeltEngine;

namespace Engine.Tests;

public sealed class FrameTests : IDisposable
{
    public FrameTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    [Fact]
    public void Phases_resume_their_tasks_in_the_order_of_their_numbers()
    {
        var seen = new List<FramePhase>();
        // Starting the tasks in reverse shows that the phase decides the order, not the order of
        // waiting.
        foreach (var phase in Enum.GetValues<FramePhase>().Reverse())
            Note(phase).Forget();
        EngineHost.Step(0.02f);
        Assert.Equal(Enum.GetValues<FramePhase>(), seen);

        async VeltTask Note(FramePhase phase)
        {
            await VeltTask.Yield(phase);
            seen.Add(phase);
        }
    }

    [Theory]
    [InlineData(0.01f, 2, 1)]   // half steps add up
    [InlineData(0.05f, 2, 5)]
    [InlineData(10f, 1, 16)]    // a frame never counts for more than a third of a second
    public void Fixed_steps_follow_the_time(float dt, int frames, int expected)
    {
        // A fixed step is 0.02 seconds: two frames of 0.05 make 0.1 seconds and five steps. A
        // frame of 10 seconds counts as a third of a second, which holds 16 whole steps.
        var steps = 0;
        FrameLoop.Attach<FixedUpdate.Behaviours>(() => steps++);
        for (var i = 0; i < frames; i++)
            EngineHost.Step(dt);
        Assert.Equal(expected, steps);
    }

    [Fact]
    public void Client_code_puts_steps_around_load_integration()
    {
        var order = new List<string>();
        var root = FrameLoop.Get();
        // The ref points into root.Steps, so assigning early.Steps below changes root itself and
        // not a local copy.
        ref var early = ref root.Steps[Array.FindIndex(root.Steps, s => s.Type == typeof(EarlyUpdate))];
        var at = Array.FindIndex(early.Steps, s => s.Type == typeof(EarlyUpdate.LoadIntegration));
        early.Steps[at].Update = () => order.Add("load");
        early.Steps =
        [
            .. early.Steps[..at], new FrameStep { Type = typeof(string), Update = () => order.Add("before") },
            early.Steps[at], new FrameStep { Type = typeof(int), Update = () => order.Add("after") }, .. early.Steps[(at + 1)..],
        ];
        EngineHost.Step(0.02f);
        Assert.Empty(order);   // what Get returned is a copy

        FrameLoop.Set(root);
        EngineHost.Step(0.02f);
        Assert.Equal(["before", "load", "after"], order);
    }

    [Fact]
    public void Posts_run_in_the_next_early_update_and_sends_from_the_main_thread_at_once()
    {
        var order = new List<string>();
        MainThread.Context.Post(_ =>
        {
            order.Add("post");
            // A post made while posts run has to wait a frame, so work that posts itself again
            // cannot hold up the frame.
            MainThread.Context.Post(_ => order.Add("post from post"), null);
        }, null);
        MainThread.Context.Send(_ => order.Add("send"), null);
        EngineHost.Step(0.02f);
        Assert.Equal(["send", "post"], order);
        EngineHost.Step(0.02f);
        Assert.Equal(["send", "post", "post from post"], order);
    }

    [Fact]
    public void An_idle_frame_allocates_nothing()
    {
        // These frames let one-time allocations happen before the measuring starts.
        for (var i = 0; i < 100; i++)
            EngineHost.Step(0.02f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 1000; i++)
                EngineHost.Step(0.02f);
        }));
    }
}
