using DAraz;
using DAraz.Pool.Collections;
using DAraz.Timer;
using VeltEngine;
using VeltEngine.Net;

namespace Quilmet.ZNet;

/// <summary>The network thread. Everything that touches a socket runs on it; other threads post events.</summary>
public sealed partial class ZNetLooper : IZNetLooper
{
    const int TickMs = 50;

    readonly Lock syncLock_ = new();
    readonly NetLooper loop_ = new();
    readonly Thread thread_;
    readonly ZTimer timer_ = new(Now);
    int closed_ = 1;
    ZQueue<LoopEvent>? eventQueue_;
    ZQueue<LoopEvent>? pendingQueue_;
    NetTimer? ticks_;

    public ZNetLooper()
    {
        thread_ = new(RunLoop) { Name = "Network", IsBackground = true };
        (loop_.OnEvents, loop_.OnStop) = (RunEvents, CloseAll);
    }

    /// <summary>Real time in milliseconds, which no change of the device's clock and no frame touches. The whole transport uses it.</summary>
    internal static ulong Now => (ulong)(Time.RealtimeSinceStartupDouble * 1000);

    internal NetLooper Loop => loop_;

    /// <summary>It never starts again.</summary>
    internal bool IsStopped { get; private set; }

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

    /// <summary>Closes all connections, and ends the thread for good. Not from the network thread.</summary>
    internal void Stop()
    {
        if (Interlocked.Exchange(ref closed_, 1) != 0)
            return;
        loop_.Stop();
        thread_.Join();
        lock (syncLock_)
        {
            ZQueue<LoopEvent>.Return(ref eventQueue_);
            ZQueue<LoopEvent>.Return(ref pendingQueue_);
        }
        IsStopped = true;
    }

    public bool CheckThread() => Thread.CurrentThread == thread_;

    public ZLoopYieldAwaiter Yield() => new(this);

    public ZLoopDelayAwaiter Delay(TimeSpan delay) => new(this, delay);

    void RunLoop()
    {
        ticks_ = new(loop_) { OnTimeout = UpdateTimer };
        ticks_.Start(0, TickMs);
        loop_.Run();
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
