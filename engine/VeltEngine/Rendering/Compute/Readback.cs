namespace VeltEngine;

/// <summary>Brings device memory to the processor without waiting. Callbacks come on the main thread in a later frame, in the order of the requests.</summary>
public static class Readback
{
    static readonly Queue<ReadbackRequest> waiting = new();
    static readonly Stack<ReadbackRequest> free = new();

    public static void Request(ComputeBuffer b, Action<ReadbackRequest> done)
    {
        var request = Take();
        request.Begin(b, done);
        waiting.Enqueue(request);
    }

    public static void Request(Texture t, int mip, Action<ReadbackRequest> done)
    {
        var request = Take();
        request.Begin(t, mip, done);
        waiting.Enqueue(request);
    }

    /// <summary>All callbacks are made before this returns.</summary>
    public static void WaitAll() => Finish(wait: true);

    internal static void Deliver() => Finish(wait: false);

    /// <summary>What callbacks ask for comes another time.</summary>
    static void Finish(bool wait)
    {
        for (var left = waiting.Count; left > 0 && waiting.Peek().Finish(wait); left--)
            free.Push(waiting.Dequeue());
    }

    static ReadbackRequest Take() => free.TryPop(out var request) ? request : new ReadbackRequest();
}
