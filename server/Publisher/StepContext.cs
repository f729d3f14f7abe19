using System.Collections.Concurrent;

namespace VexorServer.Publisher;

/// <summary>Lets what has waited for work beside the server's steps go on in one of them.</summary>
sealed class StepContext : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> posts = new();

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback d, object? state) => posts.Enqueue((d, state));

    /// <summary>Goes on with all of it, and begins something new.</summary>
    public void Run(Action more)
    {
        var outside = Current;
        SetSynchronizationContext(this);
        try
        {
            while (posts.TryDequeue(out var post))
                post.Work(post.State);
            more();
        }
        finally
        {
            SetSynchronizationContext(outside);
        }
    }
}
