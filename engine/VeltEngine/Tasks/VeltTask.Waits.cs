using System.Runtime.ExceptionServices;

namespace VeltEngine;

public readonly partial struct VeltTask
{
    /// <summary>Goes on in the next run of the phase, which may be in this frame.</summary>
    public static YieldAwaitable Yield(FramePhase p = FramePhase.Update) => new(p);

    /// <summary>Goes on in the phase, in a later frame.</summary>
    public static VeltTask NextFrame(FramePhase p = FramePhase.Update) => DelayFrame(1, p);

    public static VeltTask DelayFrame(int frames, FramePhase p = FramePhase.Update) => FrameWait.ForFrames(frames, p);

    /// <summary>Counts frame time: while the time scale is 0 a scaled delay stands still.</summary>
    public static VeltTask Delay(int ms, bool unscaled = false, FramePhase p = FramePhase.Update) => FrameWait.ForTime(ms / 1000.0, unscaled, p);

    /// <summary>Stays here where frames wait for loads.</summary>
    public static SwitchAwaitable ToThreadPool() => new(null);

    /// <summary>Goes on at once when already there.</summary>
    public static SwitchAwaitable ToMainThread(FramePhase p = FramePhase.Update) => new(p);

    /// <summary>Ends with the last of the tasks; fails with the first failure in their order.</summary>
    public static async VeltTask WhenAll(params VeltTask[] t)
    {
        Exception? first = null;
        foreach (var task in (VeltTask[])t.Clone())
        {
            try
            {
                await task;
            }
            catch (Exception e)
            {
                first ??= e;
            }
        }
        if (first is OperationCanceledException)
            throw first;
        if (first != null)
            ExceptionDispatchInfo.Throw(first);
    }

    /// <summary>Gives the place of the task that ends first, or its failure. Later failures are reported.</summary>
    public static VeltTask<int> WhenAny(params VeltTask[] t)
    {
        if (t.Length == 0)
            throw new ArgumentException("Nothing to wait for.", nameof(t));
        var source = new VeltTaskSource<int>();
        for (var i = 0; i < t.Length; i++)
            Race(t[i], i, source).Forget();
        return source.Task;
    }

    static async VeltTask Race(VeltTask task, int place, VeltTaskSource<int> source)
    {
        try
        {
            await task;
            source.TrySetResult(place);
        }
        catch (Exception e)
        {
            if (!source.TrySetException(e) && e is not OperationCanceledException)
                MainThread.Report(e);
        }
    }
}
