using System.Diagnostics;

namespace VeltEngine.Net;

/// <summary>
/// One thread that serves sockets and timers: whichever is inside <see cref="Run"/>. Sockets finish their operations on threads
/// of the runtime, which only queue a turn here; all callbacks are made by the loop itself.
/// </summary>
public sealed class NetLooper : NetObject
{
    /// <summary>How long a loop that stops waits for the closing of its members.</summary>
    const int LastWait = 2000;

    readonly object gate = new();
    readonly List<NetTimer> timers = [];
    List<(NetMember Member, NetTurn Turn)> posted = new(64), taken = new(64);
    bool fired, stopRequested, isWaiting;

    /// <summary>Somebody called <see cref="Fire"/>; several calls may share one answer.</summary>
    public Action? OnEvents;

    public Action? OnStop;

    /// <summary>Members that still owe the answer to their close.</summary>
    internal int Closing;

    /// <summary>Members that are still on the way to their peer.</summary>
    internal int Connecting;

    internal static long Now => Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1000);

    /// <summary>From any thread.</summary>
    public void Fire()
    {
        lock (gate)
        {
            fired = true;
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>From any thread.</summary>
    public void Stop()
    {
        lock (gate)
        {
            stopRequested = true;
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>Returns once the loop has nothing to do and the condition holds, or after so long. From any other thread.</summary>
    internal void AwaitRest(Func<bool> alsoIf, int milliseconds)
    {
        var end = Now + milliseconds;
        lock (gate)
            // Nobody tells when the condition has come to hold.
            while (!(isWaiting && !fired && posted.Count == 0 && Connecting == 0 && alsoIf()) && Now < end)
                Monitor.Wait(gate, 1);
    }

    internal void Post(NetMember member, NetTurn turn)
    {
        lock (gate)
        {
            posted.Add((member, turn));
            Monitor.PulseAll(gate);
        }
    }

    internal void Add(NetTimer timer) => timers.Add(timer);
    internal void Remove(NetTimer timer) => timers.Remove(timer);

    /// <summary>Returns after <see cref="Stop"/>, once everything that was closed by then has answered.</summary>
    public void Run()
    {
        while (Wait(long.MaxValue))
            Work();
        Work();
        Tell(OnStop);
        for (var end = Now + LastWait; (Closing > 0 || HasWork()) && Now < end; Work())
            Wait(end);
    }

    public override void Dispose() => Stop();

    /// <summary>Returns when there is work or the time has come; false as soon as the loop shall stop.</summary>
    bool Wait(long end)
    {
        lock (gate)
        {
            while (!fired && posted.Count == 0)
            {
                if (stopRequested && end == long.MaxValue)
                    return false;
                var next = end;
                foreach (var timer in timers)
                    next = Math.Min(next, timer.Due);
                var left = next - Now;
                if (left <= 0)
                    break;
                isWaiting = true;
                Monitor.PulseAll(gate);
                Monitor.Wait(gate, (int)Math.Min(left, int.MaxValue));
                isWaiting = false;
            }
            return !stopRequested;
        }
    }

    bool HasWork()
    {
        lock (gate)
            return fired || posted.Count > 0;
    }

    void Work()
    {
        bool events;
        lock (gate)
        {
            (posted, taken) = (taken, posted);
            events = fired;
            fired = false;
        }
        foreach (var (member, turn) in taken)
        {
            try
            {
                member.Take(turn);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }
        taken.Clear();
        if (events)
            Tell(OnEvents);
        var now = Now;
        for (int i = 0, count = timers.Count; i < count && i < timers.Count; i++)
            if (timers[i].Due <= now)
                timers[i].Ring(now);
    }
}
