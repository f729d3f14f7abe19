/*
 * Starts a wait and hands its task to ScriptTasks.Deliver, which calls one of the two callbacks.
 * The waits come from the other part of the class, except DelayFrame, which only the script
 * version here uses.
 */
using DAraz;
using VeltEngine;

namespace Orvex.Utility;

// The same waits for scripts, which get callbacks instead of a task.
public static partial class ZTaskUtils
{
    public static void YieldForLua(uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        Yield(cancelToken).Deliver(callback, exceptionHandle);

    public static void DelayForLua(float seconds, uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        Delay(seconds, cancelToken).Deliver(callback, exceptionHandle);

    public static void NextFrameForLua(FramePhase phase, uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        NextFrame(phase, cancelToken).Deliver(callback, exceptionHandle);

    public static void DelayFrameForLua(int frameCount, FramePhase phase, uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        DelayFrame(frameCount, phase, cancelToken).Deliver(callback, exceptionHandle);

    /// <summary>
    /// The token is looked at only after all frames have passed. A cancelled wait throws there, so
    /// it never reaches the release.
    /// </summary>
    static async VeltTask DelayFrame(int frameCount, FramePhase phase, uint cancelToken)
    {
        await VeltTask.DelayFrame(frameCount, phase);
        ZCancelSource.EnsureNotCanceled(cancelToken);
        ZCancelSource.ReleaseToken(cancelToken);
    }
}
