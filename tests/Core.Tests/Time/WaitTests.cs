/*
 * Runs the waits of ZTaskUtils on a headless engine that is started for a test and stopped after
 * it. Time moves only by EngineHost.Step; Frames steps until a task has ended and returns how many
 * frames that took. Tokens come from one rented source per test, and the checks look at the frame
 * count, the outcome and whether the token has ended.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;

namespace Core.Tests;

[Collection("Engine")]
public class WaitTests : IDisposable
{
    readonly ZCancelSource source = ZCancelSource.Rent();

    public WaitTests() => EngineHost.Start(new() { Headless = true });

    public void Dispose() => EngineHost.Stop();

    static int Frames(VeltTask task)
    {
        var frames = 0;
        // The limit keeps a wait that does not end from hanging the run; the count is then 100,
        // which fails the comparison.
        for (; task.Status == VeltTaskStatus.Pending && frames < 100; frames++)
            EngineHost.Step(0.01f);
        return frames;
    }

    [Fact]
    public void Waits_end_their_token_on_success_except_for_a_single_frame()
    {
        // Even a delay of zero takes one frame, and WaitUntil with 5 takes five although its
        // condition holds from the start. Only NextFrame leaves the token alive, so it can serve
        // further waits.
        foreach (var (start, frames, ends) in new (Func<uint, VeltTask>, int, bool)[]
                 {
                     (ZTaskUtils.Yield, 1, true),
                     (token => ZTaskUtils.Delay(0, token), 1, true),
                     (token => ZTaskUtils.NextFrame(FramePhase.Update, token), 1, false),
                     (token => ZTaskUtils.WaitUntil(() => true, token, 5), 5, true),
                 })
        {
            var token = source.CreateToken();
            var task = start(token);
            Assert.Equal(frames, Frames(task));
            // Rethrows a failure, so getting past this line proves success.
            task.GetAwaiter().GetResult();
            Assert.Equal(ends, ZCancelSource.IsCanceled(token));
        }
    }

    [Fact]
    public void Cancelled_wait_fails_with_the_next_frame()
    {
        var token = source.CreateToken();
        var task = ZTaskUtils.Delay(1000, token);
        EngineHost.Step(0.01f);
        source.CancelToken(token);
        // Cancelling does not end the task on the spot; the next frame does.
        Assert.Equal(1, Frames(task));
        Assert.Same(ZCancelSource.CancelException, Assert.Throws<ZCancelException>(task.GetAwaiter().GetResult));
    }

    [Fact]
    public void Scripts_hear_of_success_and_of_every_failure()
    {
        var heard = new List<string>();
        void Start(uint token, Action callback) => ZTaskUtils.DelayFrameForLua(2, FramePhase.Update, token, callback, e => heard.Add(e.GetType().Name));

        Start(source.CreateToken(), () => heard.Add("done"));
        Start(0, () => heard.Add("never"));
        Start(source.CreateToken(), () => throw new FormatException());
        // Nothing is heard after the first of the two frames, not even the cancellation that token
        // 0 means from the start. An exception thrown by the success callback reaches the error
        // callback too.
        EngineHost.Step(0.01f);
        Assert.Empty(heard);
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        Assert.Equal(["done", nameof(ZCancelException), nameof(FormatException)], heard);
    }

    static ZList<VeltTask> List(params VeltTask[] tasks)
    {
        var list = ZList<VeltTask>.Rent();
        foreach (var task in tasks)
            list.Add(task);
        return list;
    }

    static async VeltTask FailLater()
    {
        await VeltTask.NextFrame();
        throw new FormatException();
    }

    [Fact]
    public void All_tasks_are_waited_for_from_the_back()
    {
        var (first, second, third) = (new VeltTaskSource<int>(), new VeltTaskSource<int>(), VeltTask.Completed);
        var list = List(first.Task.ContinueWith(_ => { }), second.Task.ContinueWith(_ => { }), third);
        var token = source.CreateToken();
        var all = ZTaskUtils.WaitAllTasks(list, token, false);
        // The finished third task left the list during the call. The wait works from the last
        // entry, so ending the first task removes nothing until the second is done.
        Assert.Equal(2, list.Count);
        first.TrySetResult(1);
        EngineHost.Step(0.01f);
        Assert.Equal(2, list.Count);
        second.TrySetResult(1);
        Assert.Equal(1, Frames(all));
        Assert.Empty(list);
        all.GetAwaiter().GetResult();
        Assert.True(ZCancelSource.IsCanceled(token));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Failed_task_fails_the_wait_unless_it_is_ignored(bool ignore)
    {
        // One task fails a frame later, the other has failed before the wait begins.
        foreach (var failed in new[] { FailLater(), VeltTask.FromException(new FormatException()) })
        {
            var all = ZTaskUtils.WaitAllTasks(List(failed), source.CreateToken(), ignore);
            Frames(all);
            if (ignore)
                all.GetAwaiter().GetResult();
            else
                Assert.Throws<FormatException>(all.GetAwaiter().GetResult);
        }
    }
}
