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
    public static VeltTask WaitAllTasks(ZList<VeltTask>? list, uint cancelToken, bool ignoreException) =>
        DAraz.Utility.ZTaskUtils.WaitAllTasks(list, cancelToken, ignoreException);

    static async VeltTask NextUpdate(uint cancelToken)
    {
        await VeltTask.Yield();
        ZCancelSource.EnsureNotCanceled(cancelToken);
    }
}
