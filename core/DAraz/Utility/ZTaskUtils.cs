/*
 * Waits for a list of tasks by looking again after each yield. Each round removes ended tasks from
 * the back, so a pending one there holds up those before it. The cancel token is checked after
 * each yield and at the end, and released only when all tasks are through; a null or empty list
 * leaves it alone.
 */
using DAraz.Pool.Collections;
using VeltEngine;

namespace DAraz.Utility;

public static class ZTaskUtils
{
    /// <summary>Takes the tasks out of the list as they end, from its back.</summary>
    public static async VeltTask WaitAllTasks(ZList<VeltTask>? list, uint cancelToken, bool ignoreException)
    {
        if (list == null || list.Count == 0)
            return;
        while (!RemoveEnded(list, ignoreException))
        {
            await VeltTask.Yield();
            ZCancelSource.EnsureNotCanceled(cancelToken);
        }
        ZCancelSource.EnsureNotCanceled(cancelToken);
        ZCancelSource.ReleaseToken(cancelToken);
    }

    static bool RemoveEnded(ZList<VeltTask> list, bool ignoreException)
    {
        var left = list.Count;
        try
        {
            // The count drops before End may throw, so the finally block removes the failing task
            // too.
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
        // Thrown outside the try, so ignoreException does not swallow a cancellation.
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
