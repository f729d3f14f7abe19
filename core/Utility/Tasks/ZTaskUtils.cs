using DAraz;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>
/// Waits of the main thread. Each belongs to a token, which it ends on success; <see cref="NextFrame"/> alone leaves it live.
/// One whose token was cancelled fails when it would have gone on.
/// </summary>
public static partial class ZTaskUtils
{
    public static async VeltTask Yield(uint cancelToken)
    {
        await NextUpdate(cancelToken);
        ZCancelSource.ReleaseToken(cancelToken);
    }

    /// <summary>Counts real time, and lasts a frame at least.</summary>
    public static async VeltTask Delay(float seconds, uint cancelToken)
    {
        var start = Time.RealtimeSinceStartupDouble;
        do
            await NextUpdate(cancelToken);
        while (Time.RealtimeSinceStartupDouble - start <= seconds);
        ZCancelSource.ReleaseToken(cancelToken);
    }

    public static async VeltTask NextFrame(FramePhase phase, uint cancelToken)
    {
        await VeltTask.NextFrame(phase);
        ZCancelSource.EnsureNotCanceled(cancelToken);
    }

    /// <summary>Asks after every <paramref name="frameCount"/> frames, and never before.</summary>
    public static async VeltTask WaitUntil(Func<bool> predicate, uint cancelToken, int frameCount)
    {
        do
        {
            var i = 0;
            do
                await NextUpdate(cancelToken);
            while (++i < frameCount);
        }
        while (!predicate());
        ZCancelSource.ReleaseToken(cancelToken);
    }

    /// <summary>Takes the tasks out of the list as they end, from its back.</summary>
    public static async VeltTask WaitAllTasks(ZList<VeltTask>? list, uint cancelToken, bool ignoreException)
    {
        if (list == null || list.Count == 0)
            return;
        while (!RemoveEnded(list, ignoreException))
            await NextUpdate(cancelToken);
        ZCancelSource.EnsureNotCanceled(cancelToken);
        ZCancelSource.ReleaseToken(cancelToken);
    }

    static async VeltTask NextUpdate(uint cancelToken)
    {
        await VeltTask.Yield();
        ZCancelSource.EnsureNotCanceled(cancelToken);
    }

    static bool RemoveEnded(ZList<VeltTask> list, bool ignoreException)
    {
        var left = list.Count;
        try
        {
            while (left > 0 && list[left - 1].Status != VeltTaskStatus.Pending)
                End(list[--left], ignoreException);
        }
        finally
        {
            list.RemoveRange(left, list.Count - left);
        }
        return left == 0;
    }

    static void End(VeltTask task, bool ignoreException)
    {
        if (task.Status == VeltTaskStatus.Canceled)
            throw ZCancelSource.CancelException;
        try
        {
            task.GetAwaiter().GetResult();
        }
        catch (Exception e)
        {
            if (!task.IsReadyMade)
                ZDebug.LogError(e, "Wait for Task Exception");
            else if (ignoreException)
                ZDebug.LogError(e, e.Message);
            if (!ignoreException)
                throw;
        }
    }
}
