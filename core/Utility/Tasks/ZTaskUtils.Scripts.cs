using DAraz;
using VeltEngine;

namespace Orvex.Utility;

// Scripts get a callback instead of a task, and every failure by a second one: a cancellation too.
public static partial class ZTaskUtils
{
    public static void YieldForLua(uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        Tell(Yield(cancelToken), callback, exceptionHandle).Forget();

    public static void DelayForLua(float seconds, uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        Tell(Delay(seconds, cancelToken), callback, exceptionHandle).Forget();

    public static void NextFrameForLua(FramePhase phase, uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        Tell(NextFrame(phase, cancelToken), callback, exceptionHandle).Forget();

    public static void DelayFrameForLua(int frameCount, FramePhase phase, uint cancelToken, Action? callback, Action<Exception>? exceptionHandle) =>
        Tell(DelayFrame(frameCount, phase, cancelToken), callback, exceptionHandle).Forget();

    static async VeltTask DelayFrame(int frameCount, FramePhase phase, uint cancelToken)
    {
        await VeltTask.DelayFrame(frameCount, phase);
        ZCancelSource.EnsureNotCanceled(cancelToken);
        ZCancelSource.ReleaseToken(cancelToken);
    }

    /// <summary>For callers that cannot await: tells them of the end or of the failure. Without a handler the task itself fails.</summary>
    public static async VeltTask Tell(VeltTask wait, Action? callback, Action<Exception>? exceptionHandle)
    {
        try
        {
            await wait;
            callback?.Invoke();
        }
        catch (Exception e) when (exceptionHandle != null)
        {
            exceptionHandle(e);
        }
    }
}
