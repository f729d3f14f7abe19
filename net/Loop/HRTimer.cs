/*
 * Wraps a native timer of one loop. SetOnTimeout comes before Start, because it registers the
 * native callback without which a ring is not passed on; Close reports through its own callback.
 * Both callbacks go through Tell, which finds the managed timer by the handle's user data and runs
 * the stored delegate.
 */
using DAraz;

namespace Quilmet.ZNet;

/// <summary>A timer that rings on the network thread, in milliseconds.</summary>
public sealed class HRTimer : ZNativeObject
{
    readonly nint looperHandle_;
    Action<HRTimer>? onTimeout_;
    Action<HRTimer>? onClose_;

    HRTimer(nint handle, nint looperHandle) : base(handle) => looperHandle_ = looperHandle;

    public static HRTimer Create(ZNetLooper looper) => new(NativeCalls.hrtimer_create(looper.Handle), looper.Handle);

    public override nint LooperHandle => looperHandle_;

    public void SetOnTimeout(Action<HRTimer>? onTimeout)
    {
        onTimeout_ = onTimeout;
        NativeCalls.hrtimer_setontimeout(Handle, TimeoutCallback);
    }

    /// <summary>Rings after <paramref name="timeout"/>, then at every <paramref name="repeat"/>.</summary>
    public void Start(long timeout, long repeat) => NativeCalls.hrtimer_start(Handle, timeout, repeat);

    public void Stop() => NativeCalls.hrtimer_stop(Handle);

    public void Close(Action<HRTimer>? onClose)
    {
        // Stored and registered before the native close, so that its report finds the delegate.
        onClose_ = onClose;
        NativeCalls.hrtimer_setonclose(Handle, CloseCallback);
        NativeCalls.hrtimer_close(Handle);
    }

    protected override void OnDispose(nint handle) => NativeCalls.hrtimer_release(handle);

    protected override void SetUserData(nint handle, nint data) => NativeCalls.hrtimer_setuserdata(handle, data);

    protected override nint GetUserData(nint handle) => NativeCalls.hrtimer_getuserdata(handle);

    /// <summary>
    /// The field is read at each ring, so a delegate that was replaced meanwhile takes effect with
    /// the next one, and null silences the timer.
    /// </summary>
    static void TimeoutCallback(nint handle) => Tell(handle, static timer => timer.onTimeout_);

    static void CloseCallback(nint handle) => Tell(handle, static timer => timer.onClose_);

    static void Tell(nint handle, Func<HRTimer, Action<HRTimer>?> callback)
    {
        // Runs on a call from native code, into which no exception may escape; a handler's failure
        // is logged and the timer is not stopped.
        try
        {
            if (Find<HRTimer>(NativeCalls.hrtimer_getuserdata(handle)) is { } timer)
                callback(timer)?.Invoke(timer);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
        }
    }
}
