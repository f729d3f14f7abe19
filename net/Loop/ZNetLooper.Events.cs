/*
 * Runs on the network thread what is posted to it, and keeps the table of connections.
 * AddLoopEvent fills the pending queue under the lock and wakes the loop; RunEvents then swaps the
 * two queues and drains the filled one. A connection enters the table in Begin and leaves it in
 * End, or in CloseAll when the loop stops.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Quilmet.ZNet;

public sealed partial class ZNetLooper
{
    /// <summary>The connections that the loop serves. Network thread only.</summary>
    readonly Dictionary<long, ZConnection> connDict_ = [];

    internal IReadOnlyCollection<ZConnection> Connections => connDict_.Values;

    /// <summary>From any thread. Without effect while the loop does not run.</summary>
    internal void AddLoopEvent(in LoopEvent le)
    {
        lock (syncLock_)
        {
            if (pendingQueue_ == null)
                return;
            pendingQueue_.Enqueue(le);
            // Whoever posted the first of these events wakes the loop.
            if (pendingQueue_.Count > 1)
                return;
        }
        loop_.Fire();
    }

    void RunEvents()
    {
        // What an event asks for later counts from now on, also when the game has just stood still.
        UpdateTimer();
        // Only the swap needs the lock, so events may be posted while others run. The queue that
        // becomes the pending one was drained in the last round, so the next event posted brings
        // its count to 1 and wakes the loop again.
        lock (syncLock_)
            (eventQueue_, pendingQueue_) = (pendingQueue_, eventQueue_);
        while (eventQueue_!.Count > 0)
        {
            var le = eventQueue_.Dequeue();
            // An event that throws is logged, and the ones behind it still run.
            try
            {
                RunEvent(le);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, e.Message);
            }
        }
    }

    void RunEvent(in LoopEvent le)
    {
        switch (le.type)
        {
            case EventType.Connect:
                Begin(le.uuid, (ZConnection)le.data!);
                break;
            case EventType.Send:
                Send(le.uuid, le.data);
                break;
            case EventType.Close:
                End(le.uuid, le.err);
                break;
            case EventType.Action when le.data is ActionContext context:
                Run(context);
                break;
            case EventType.Dispose when le.data is IDisposable disposable:
                disposable.Dispose();
                break;
            case EventType.Dispose when le.data is ISequencedMessage message:
                message.ManualRecycle();
                break;
        }
    }

    void Begin(long uuid, ZConnection conn)
    {
        // Add throws for a uuid that is already in the table, before the handler hears of the
        // connection.
        connDict_.Add(uuid, conn);
        conn.GetHandler().OnStarted(conn);
        conn.SetConnected(true);
    }

    void Send(long uuid, object? data)
    {
        // The connection may have ended since the message was posted. Nobody will send the message
        // then, so a pooled one goes back here.
        if (!connDict_.TryGetValue(uuid, out var conn))
        {
            (data as IObjPooled)?.Recycle();
            return;
        }
        var msg = (IMessage)data!;
        try
        {
            conn.ProcessSendMsg(msg);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            conn.Close(ZNetError.CodecError);
            conn.GetHandler().OnSendErr(conn, msg, ZNetError.CodecError);
        }
    }

    /// <summary>Whatever its handler does, a connection leaves the table and its socket is closed.</summary>
    void End(long uuid, ZNetError err)
    {
        if (!connDict_.TryGetValue(uuid, out var conn))
            return;
        // The nested blocks let OnStopped run even when SetConnected throws. The exception then
        // travels on to RunEvents, which logs it.
        try
        {
            conn.SetConnected(false);
        }
        finally
        {
            try
            {
                conn.GetHandler().OnStopped(conn, err);
            }
            finally
            {
                connDict_.Remove(uuid);
                conn.OnCloseing();
            }
        }
    }

    void CloseAll()
    {
        ticks_?.Dispose();
        ticks_ = null;
        foreach (var conn in connDict_.Values)
        {
            // Each socket is closed in its own try, so one failure does not leave the others open.
            try
            {
                conn.OnCloseing();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, e.Message);
            }
        }
        connDict_.Clear();
    }
}
