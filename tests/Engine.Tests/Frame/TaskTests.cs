/*
 * Tests VeltTask: when and on which thread an await goes on, how failures and cancellation travel,
 * and what it allocates. The engine runs without a window and frames pass only through
 * EngineHost.Step, so waits can be counted exactly. Where the thread pool takes part, Wait.Until
 * keeps stepping until the result is there, since the moment of its arrival is not fixed.
 */
using VeltEngine;

namespace Engine.Tests;

public sealed class TaskTests : IDisposable
{
    /// <summary>
    /// One exception object thrown again and again, to see whether its stack trace grows with each
    /// throw.
    /// </summary>
    static readonly OperationCanceledException Shared = new("shared");

    public TaskTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    /// <summary>
    /// Returns the number of frames until the task ends: 0 if it has already ended, or the limit if
    /// it is still pending by then.
    /// </summary>
    static int StepUntilDone(VeltTask task, float dt = 0.1f, int limit = 100)
    {
        var frames = 0;
        for (; task.Status == VeltTaskStatus.Pending && frames < limit; frames++)
            EngineHost.Step(dt);
        return frames;
    }

    [Fact]
    public void Continuations_run_inside_the_completing_call()
    {
        var source = new VeltTaskSource<int>();
        var order = new List<string>();
        Outer().Forget();
        order.Add("set");
        // Inner resumes inside this call with 7 and returns 8, which resumes Outer, and only then
        // does TrySetResult return.
        source.TrySetResult(7);
        order.Add("set returned");
        Assert.Equal(["set", "inner 7", "outer 8", "set returned"], order);

        async VeltTask<int> Inner()
        {
            var value = await source.Task;
            order.Add($"inner {value}");
            return value + 1;
        }
        async VeltTask Outer() => order.Add($"outer {await Inner()}");
    }

    [Fact]
    public void A_task_is_awaited_once()
    {
        var task = VeltTask.NextFrame();
        Assert.Equal(VeltTaskStatus.Pending, task.Status);
        EngineHost.Step(0.1f);
        Assert.Equal(VeltTaskStatus.Succeeded, task.Status);
        task.GetAwaiter().GetResult();
        // Taking the result uses the task up, so a second attempt must throw instead of giving an
        // old or foreign result.
        Assert.Throws<InvalidOperationException>(() => task.GetAwaiter().GetResult());

        var pending = VeltTask.NextFrame();
        // Forget counts as the one wait, even while the task is still pending.
        pending.Forget();
        Assert.Throws<InvalidOperationException>(() => pending.GetAwaiter().OnCompleted(() => { }));
    }

    [Fact]
    public void A_wait_made_while_its_phase_runs_ends_in_the_next_frame()
    {
        var frames = new List<int>();
        Loop().Forget();
        for (var i = 0; i < 3; i++)
            EngineHost.Step(0.1f);
        Assert.Equal([1, 2, 3], frames);

        async VeltTask Loop()
        {
            while (true)
            {
                // Resumed in frame 1, the loop starts its next wait while that phase is still
                // running. If such a wait could end in the same phase, the loop would spin within
                // one frame.
                await VeltTask.Yield();
                frames.Add(Time.FrameCount);
                if (frames.Count % 2 == 0)
                    continue;
                await VeltTask.Delay(0);
                frames.Add(Time.FrameCount);
            }
        }
    }

    [Fact]
    public void Yield_may_end_in_the_same_frame_and_NextFrame_may_not()
    {
        int yielded = 0, next = 0;
        From(FramePhase.Initialization).Forget();
        EngineHost.Step(0.1f);
        EngineHost.Step(0.1f);
        Assert.Equal((1, 2), (yielded, next));

        async VeltTask From(FramePhase phase)
        {
            await VeltTask.Yield(phase);
            // Both waits start during Initialization of frame 1 and aim at LastUpdate. That phase
            // is still to come, so Yield ends in frame 1, but NextFrame skips it and ends in frame
            // 2.
            Next().Forget();
            await VeltTask.Yield(FramePhase.LastUpdate);
            yielded = Time.FrameCount;
        }
        async VeltTask Next()
        {
            await VeltTask.NextFrame(FramePhase.LastUpdate);
            next = Time.FrameCount;
        }
    }

    [Theory]
    [InlineData(1000, 1f, false, 10)]
    [InlineData(1000, 0.5f, false, 20)]
    [InlineData(1000, 0.5f, true, 10)]
    [InlineData(0, 1f, false, 1)]
    [InlineData(1000, 0f, false, 100)]   // never, as long as the game's time stands still
    public void Delay_counts_frame_time(int ms, float scale, bool unscaled, int frames)
    {
        // Frames last 0.1 seconds, so 1000 ms take 10 of them, or 20 at half speed unless the
        // delay is unscaled. A delay of 0 still takes one frame, and at speed 0 the count stops at
        // the limit of 100.
        Time.TimeScale = scale;
        Assert.Equal(frames, StepUntilDone(VeltTask.Delay(ms, unscaled)));
    }

    [Fact]
    public void Cancellation_keeps_its_object_and_its_trace_does_not_grow()
    {
        var length = 0;
        for (var i = 0; i < 20; i++)
        {
            var task = Middle();
            EngineHost.Step(0.1f);
            Assert.Equal(VeltTaskStatus.Canceled, task.Status);
            Assert.Same(Shared, Assert.Throws<OperationCanceledException>(() => task.GetAwaiter().GetResult()));
            // The length after the first round is the measure. If each await added its lines to
            // the shared exception, the trace would be longer after 20 rounds.
            if (i == 0)
                length = Shared.StackTrace!.Length;
        }
        Assert.Equal(length, Shared.StackTrace!.Length);

        static async VeltTask Fails()
        {
            await VeltTask.Yield();
            throw Shared;
        }
        static async VeltTask Middle() => await Fails();
    }

    [Fact]
    public void Forget_hands_failures_to_the_main_thread()
    {
        var thread = 0;
        Exception? seen = null;
        // The failure happens on a pool thread, yet the handler must run on the thread that steps
        // the engine.
        FailElsewhere().Forget(e => (thread, seen) = (Environment.CurrentManagedThreadId, e));
        Wait.Until(() => seen != null, () => EngineHost.Step(0.01f));
        Assert.IsType<FormatException>(seen);
        Assert.Equal(Environment.CurrentManagedThreadId, thread);

        static async VeltTask FailElsewhere()
        {
            await VeltTask.ToThreadPool();
            throw new FormatException();
        }
    }

    [Fact]
    public void A_failure_that_nobody_waits_for_is_reported()
    {
        var reports = new List<string>();
        // Kept in a variable because the same delegate has to be removed from the static event at
        // the end.
        Action<LogKind, string, string> listen = (_, message, _) => reports.Add(message);
        Application.LogReceivedThreaded += listen;
        Fail("forgotten").Forget();
        Fail("cancelled", true).Forget();
        Drop();
        EngineHost.Step(0.1f);
        // The dropped task has failed by now, but nobody asks for its result; that shows only once
        // it is collected. The cancelled one must not be reported.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        EngineHost.Step(0.1f);
        Application.LogReceivedThreaded -= listen;
        Assert.Equal(["FormatException: forgotten", "FormatException: dropped"], reports);

        // A method of its own, so that no local of the test keeps the task alive through the
        // collection.
        static void Drop() => _ = Fail("dropped");
        static async VeltTask Fail(string text, bool cancel = false)
        {
            await VeltTask.Yield();
            throw cancel ? new OperationCanceledException(text) : new FormatException(text);
        }
    }

    [Fact]
    public void Work_moves_to_the_pool_and_back()
    {
        var main = Environment.CurrentManagedThreadId;
        // Starting with the main thread's id makes the check fail if the move to the pool never
        // happens.
        int pool = main, back = 0;
        var task = Work();
        Wait.Until(() => task.Status != VeltTaskStatus.Pending, () => EngineHost.Step(0.01f));
        Assert.NotEqual(main, pool);
        Assert.Equal(main, back);

        async VeltTask Work()
        {
            await VeltTask.ToThreadPool();
            pool = Environment.CurrentManagedThreadId;
            // The delay ends in a phase of the frame, and that brings the method back to the main
            // thread.
            await VeltTask.Delay(10);
            back = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void A_wait_that_ended_early_still_goes_on_in_its_phase()
    {
        var main = Environment.CurrentManagedThreadId;
        var wait = VeltTask.DelayFrame(1);
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        var back = 0;
        // The wait is already over when a pool thread awaits it. Going on at once would leave the
        // rest of Work on that thread, so it has to be resumed by a frame instead.
        var begun = Task.Run(() => Work().Forget());
        Wait.Until(() => back != 0, () => EngineHost.Step(0.01f));
        Assert.True(begun.IsCompletedSuccessfully);
        Assert.Equal(main, back);

        async VeltTask Work()
        {
            await wait;
            back = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void Groups_end_with_the_last_or_the_first()
    {
        var all = VeltTask.WhenAll(VeltTask.DelayFrame(3), VeltTask.DelayFrame(1), VeltTask.Completed);
        var any = VeltTask.WhenAny(VeltTask.DelayFrame(3), VeltTask.DelayFrame(2));
        EngineHost.Step(0.1f);
        EngineHost.Step(0.1f);
        // After two frames the delay of 2 has won, and the result 1 is its position among the
        // arguments. WhenAll still waits for the delay of 3.
        Assert.Equal((VeltTaskStatus.Pending, 1), (all.Status, any.GetAwaiter().GetResult()));
        EngineHost.Step(0.1f);
        Assert.Equal(VeltTaskStatus.Succeeded, all.Status);
    }

    [Fact]
    public void Waiting_methods_reuse_their_state()
    {
        Forever().Forget();
        // Warms up first, so that the states of the two methods exist and the 1000 measured frames
        // can reuse them.
        for (var i = 0; i < 200; i++)
            EngineHost.Step(0.1f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 1000; i++)
                EngineHost.Step(0.1f);
        }));

        static async VeltTask Forever()
        {
            while (true)
                await Twice();
        }
        static async VeltTask<int> Twice()
        {
            await VeltTask.Yield();
            await VeltTask.DelayFrame(1);
            return 2;
        }
    }
}
