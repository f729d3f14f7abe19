/*
 * Holds the due time that the loop compares with its clock, and stands in the loop's list while it
 * runs.
 */
namespace VeltEngine.Net;

/// <summary>Rings in milliseconds. A late timer rings once and then keeps its beat.</summary>
public sealed class NetTimer(NetLooper looper) : NetMember(looper)
{
    readonly NetLooper looper = looper;
    long repeat;
    bool running;

    public Action? OnTimeout;

    internal long Due { get; private set; }

    public void Start(long first, long repeat)
    {
        if (IsClosing)
            return;
        this.repeat = Math.Max(repeat, 0);
        Due = NetLooper.Now + Math.Max(first, 0);
        // A restart just moves Due; a second entry in the list would outlive Stop.
        if (!running)
            looper.Add(this);
        running = true;
    }

    public void Stop()
    {
        if (running)
            looper.Remove(this);
        running = false;
    }

    internal void Ring(long now)
    {
        // A single ring stops the timer before the callback, which may thus start it again.
        // Otherwise Due moves past now: due 100, repeat 50 and now 230 add (130 / 50 + 1) * 50 =
        // 150, giving 250.
        if (repeat == 0)
            Stop();
        else
            Due += ((now - Due) / repeat + 1) * repeat;
        Tell(OnTimeout);
    }

    private protected override void ShutDown() => Stop();
}
