using DAraz;
using DAraz.Pool.Collections;
using DAraz.Timer;
using VeltEngine;

namespace Quilmet.ZNet;

/// <summary>The network thread. Everything that touches a socket runs on it; other threads post events.</summary>
public sealed partial class ZNetLooper : ZNativeObject, IZNetLooper
{
    const int TickMs = 50;

    readonly Lock syncLock_ = new();
    readonly Thread thread_;
    readonly ZTimer timer_ = new(Now);
    int closed_ = 1;
    ZQueue<LoopEvent>? eventQueue_;
    ZQueue<LoopEvent>? pendingQueue_;
    HRTimer? nativeTimer_;

    ZNetLooper(nint handle) : base(handle)
    {
        thread_ = new(RunLoop) { Name = "Network", IsBackground = true };
        NativeCalls.looper_setonevents(handle, OnEvents);
        NativeCalls.looper_setonstop(handle, OnStop);
    }

    public static ZNetLooper Create() => new(NativeCalls.looper_create());

    /// <summary>Real time in milliseconds, which no change of the device's clock and no frame touches. The whole transport uses it.</summary>
    internal static ulong Now => (ulong)(Time.RealtimeSinceStartupDouble * 1000);

    public override nint LooperHandle => Handle;

    /// <summary>Turned by the network thread, in steps of 50 ms.</summary>
    public ZTimer Timer => timer_;

    internal void Start()
    {
        if (Interlocked.Exchange(ref closed_, 0) == 0)
            return;
        eventQueue_ = ZQueue<LoopEvent>.Rent(8);
        pendingQueue_ = ZQueue<LoopEvent>.Rent(8);
        thread_.Start();
    }

    /// <summary>Closes all connections, ends the thread and releases the loop for good. Not from the network thread.</summary>
    internal void Stop()
    {
        if (Interlocked.Exchange(ref closed_, 1) != 0)
            return;
        NativeCalls.looper_stop(Handle);
        thread_.Join();
        lock (syncLock_)
        {
            ZQueue<LoopEvent>.Return(ref eventQueue_);
            ZQueue<LoopEvent>.Return(ref pendingQueue_);
        }
        Dispose();
    }

    public bool CheckThread() => Thread.CurrentThread == thread_;

    public ZLoopYieldAwaiter Yield() => new(this);

    public ZLoopDelayAwaiter Delay(TimeSpan delay) => new(this, delay);

    protected override void OnDispose(nint handle) => NativeCalls.looper_release(handle);

    protected override void SetUserData(nint handle, nint data) => NativeCalls.looper_setuserdata(handle, data);

    protected override nint GetUserData(nint handle) => NativeCalls.looper_getuserdata(handle);

    void RunLoop()
    {
        nativeTimer_ = HRTimer.Create(this);
        nativeTimer_.SetOnTimeout(_ => UpdateTimer());
        nativeTimer_.Start(0, TickMs);
        NativeCalls.looper_run(Handle);
        if (Volatile.Read(ref closed_) == 0)
            ZDebug.LogError("[ZNetLooper] looper exit unexpectedly");
    }

    void UpdateTimer()
    {
        var now = Now;
        if (now > timer_.Now)
            timer_.Update(now - timer_.Now);
    }
}
