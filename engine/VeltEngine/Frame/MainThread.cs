/*
 * Brings work from other threads onto the thread that drives the frame. Adopt records the calling
 * thread and installs the queue as its synchronization context, so awaits begun there resume
 * through Post. Other threads enqueue, and RunPosts later drains the queue on the main thread.
 * Until Adopt has run, no thread counts as the main one.
 */
using System.Collections.Concurrent;

namespace VeltEngine;

/// <summary>The thread that drives the frame.</summary>
public static class MainThread
{
    static readonly PostQueue Posts = new();
    static int id;

    /// <summary>Posts run in the next early update; a send from the main thread runs at once.</summary>
    public static SynchronizationContext Context => Posts;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == id;

    /// <summary>Makes the calling thread the main thread.</summary>
    internal static void Adopt()
    {
        id = Environment.CurrentManagedThreadId;
        if (SynchronizationContext.Current != Posts)
            SynchronizationContext.SetSynchronizationContext(Posts);
    }

    /// <summary>Now when called on the main thread, otherwise in the next early update.</summary>
    internal static void Run(Action work)
    {
        if (IsCurrent)
            work();
        else
            Posts.Post(static work => ((Action)work!)(), work);
    }

    internal static void Report(Exception e) => Run(() => EngineConsole.LogException(e));

    internal static void RunPosts() => Posts.Run();

    sealed class PostQueue : SynchronizationContext
    {
        readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> posts = new();

        /// <summary>
        /// One shared queue keeps the comparison in Adopt true, and posts to a copy still reach
        /// Run.
        /// </summary>
        public override SynchronizationContext CreateCopy() => this;

        public override void Post(SendOrPostCallback d, object? state) => posts.Enqueue((d, state));

        /// <summary>
        /// From another thread this blocks until Run reaches the post, so it hangs as long as no
        /// frame runs. An exception in the callback is carried back and thrown at the sender, not
        /// logged by Run.
        /// </summary>
        public override void Send(SendOrPostCallback d, object? state)
        {
            if (IsCurrent)
            {
                d(state);
                return;
            }
            var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            Post(_ =>
            {
                try
                {
                    d(state);
                    done.SetResult();
                }
                catch (Exception e)
                {
                    done.SetException(e);
                }
            }, null);
            done.Task.GetAwaiter().GetResult();
        }

        public void Run()
        {
            // The count is taken once: work posted by a running post waits for the next call, so
            // posts that repost themselves cannot hold up the frame.
            for (var left = posts.Count; left > 0 && posts.TryDequeue(out var post); left--)
            {
                try
                {
                    post.Work(post.State);
                }
                catch (Exception e)
                {
                    EngineConsole.LogException(e);
                }
            }
        }
    }
}
