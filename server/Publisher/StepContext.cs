using System.Collections.Concurrent;

namespace VexorServer.Publisher;

/// <summary>Lets what comes from beside the server's steps, or has waited for work there, go on in one of them.</summary>
sealed class StepContext : SynchronizationContext
{
    /// <summary>For so long in one step. Then it is the others' turn.</summary>
    const int TurnMs = 20;

    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> posts = new();

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback d, object? state) => posts.Enqueue((d, state));

    /// <summary>In the order in which it came, and always one piece of it.</summary>
    public void Run()
    {
        var (outside, end) = (Current, Environment.TickCount64 + TurnMs);
        SetSynchronizationContext(this);
        try
        {
            for (var hasTurn = true; hasTurn && posts.TryDequeue(out var post); hasTurn = Environment.TickCount64 < end)
                post.Work(post.State);
        }
        finally
        {
            SetSynchronizationContext(outside);
        }
    }
}
