/*
 * Sends echoes to the world and gateway servers and drops a connection whose echo stays unanswered
 * too long. A timer runs Beat, which decides for each ConnectionState whether to send, wait or
 * give up. Giving up sets WaitForDisconnect and posts OnTimeout, which sets WaitForConnected and
 * disconnects; a later beat that finds the channel connected returns the state to None. World
 * replies also yield the delay that is reported as ping.
 */
using DAraz;
using Quilmet.ZNet;
using Quilmet.ZRpc;

namespace Orvex.Utility;

// The network loop thread looks after both connections; what concerns the rest of the client is posted to the main thread.
public sealed partial class ZServerTime
{
    const long WORLD_ECHO_PAUSE_MAX_DURATION = 30_000;
    const long WORLD_ECHO_DURATION = 2000;
    const long GATEWAY_ECHO_DURATION = 5000;
    const long WORLD_ECHO_TIMEOUT_DURATION = 5000;
    const long GATEWAY_ECHO_TIMEOUT_DURATION = 5000;
    const ulong HeartbeatInterval = 100;
    const int PingOfTimeout = 5000;
    /// <summary>
    /// Not 0, because 0 is a possible value of Ticks and so a possible start of a pause.
    /// </summary>
    const long NotPaused = long.MinValue;

    readonly ConnectionState worldConnectionState_ = new(ChannelType.World, WORLD_ECHO_DURATION, WORLD_ECHO_TIMEOUT_DURATION);
    readonly ConnectionState gatewayConnectionState_ = new(ChannelType.Gateway, GATEWAY_ECHO_DURATION, GATEWAY_ECHO_TIMEOUT_DURATION);
    SynchronizationContext? mainThreadContext_;
    ulong heartbeat_;
    long pauseEchoStartTime_ = NotPaused;
    long delayMs_;
    Action? updatePing_;

    /// <summary>Milliseconds that go on evenly when the device's clock is set.</summary>
    long Ticks => (long)Clock.GetElapsedTime(0).TotalMilliseconds;

    /// <summary>Milliseconds from the last echo to its reply.</summary>
    public long GetDelayTime() => Volatile.Read(ref delayMs_);

    public long GetWorldLastEchoSendTime() => worldConnectionState_.LastSendEchoTime;

    /// <summary>
    /// Before the first echo both stamps are 0, which counts as nothing outstanding, as does a
    /// reply within the same millisecond.
    /// </summary>
    public bool IsEchoSentNotReceived() => worldConnectionState_.LastRecvEchoTime < worldConnectionState_.LastSendEchoTime;

    /// <summary>Around a step that may keep the main thread from answering: unanswered echoes then cost no connection, for half a minute at most.</summary>
    public void PauseWorldEcho(bool pause)
    {
        if (pause)
        {
            // Pausing again starts the half minute anew.
            Volatile.Write(ref pauseEchoStartTime_, Ticks);
            return;
        }
        Volatile.Write(ref pauseEchoStartTime_, NotPaused);
        // An echo goes out at once and restamps the send time, so the timeout counts from the end
        // of the pause.
        if (Link != null)
            SendEcho(Link.GetChannel(ChannelType.World), worldConnectionState_);
    }

    void StartHeartbeat(IServerLink link)
    {
        // Must be called on the main thread, as the context of the calling thread is where Post
        // will run its actions.
        mainThreadContext_ = SynchronizationContext.Current;
        link.GetChannel(ChannelType.World).OnEcho(OnWorldEcho);
        heartbeat_ = link.LoopTimer.Schedule(Beat, HeartbeatInterval, HeartbeatInterval);
    }

    void StopHeartbeat()
    {
        Link?.LoopTimer.Cancel(ref heartbeat_);
        // With the state back at None, an OnTimeout that is already posted returns without
        // disconnecting.
        worldConnectionState_.ReconnectState = gatewayConnectionState_.ReconnectState = ReconnectState.None;
    }

    void Beat()
    {
        Beat(gatewayConnectionState_);
        Beat(worldConnectionState_);
    }

    /// <summary>
    /// Catches its own exceptions, so that a failure on one connection does not keep the other from
    /// its beat.
    /// </summary>
    void Beat(ConnectionState state)
    {
        try
        {
            var channel = Link!.GetChannel(state.Channel);
            // While WaitForDisconnect lasts, a timeout is already posted; going on would post
            // another at each beat, every 100 ms.
            if (state.ReconnectState == ReconnectState.WaitForDisconnect || !channel.IsConnected)
                return;
            if (state.ReconnectState == ReconnectState.WaitForConnected)
                state.ReconnectState = ReconnectState.None;
            else
                HeartBeatUpdate(channel, state);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "{0} heartbeat: {1}", state.Channel, e.Message);
        }
    }

    void HeartBeatUpdate(IServerChannel channel, ConnectionState state)
    {
        var waited = Ticks - state.LastSendTicks;
        switch (channel.EchoState)
        {
            case EchoState.EchoNotSent:
            // The condition belongs to EchoReceived only; EchoNotSent sends at once. For the world
            // connection a beat 1950 ms after the last echo does nothing, and one at 2050 ms
            // sends.
            case EchoState.EchoReceived when waited > state.EchoDuration:
                SendEcho(channel, state);
                break;
            // Has to stand before the timeout case, since cases are tried in order. It moves the
            // stamp without sending, so the full timeout is left when the pause ends. The pause
            // covers the gateway too, despite the name PauseWorldEcho.
            case EchoState.EchoSentNotReceived when IgnoreEchoTimeout():
                state.Sent(Now, Ticks);
                break;
            case EchoState.EchoSentNotReceived when waited > state.EchoTimeoutDuration:
                ZDebug.LogError($"{state.Channel} disconnect, echo server timeout, lastSendTime={state.LastSendEchoTime}, now={Now}, delta={waited}");
                // Set before posting: without a main thread context OnTimeout runs right here, and
                // it returns unless it finds this state.
                state.ReconnectState = ReconnectState.WaitForDisconnect;
                PostTimeout(channel, state);
                break;
        }
    }

    // On its own: what a lambda holds is made anew at each call of the method that it stands in.
    void PostTimeout(IServerChannel channel, ConnectionState state) => Post(() => OnTimeout(channel, state));

    void SendEcho(IServerChannel channel, ConnectionState state)
    {
        state.Sent(Now, Ticks);
        channel.SendEcho();
    }

    void OnTimeout(IServerChannel channel, ConnectionState state)
    {
        // The heartbeat may have been stopped since.
        if (state.ReconnectState != ReconnectState.WaitForDisconnect)
            return;
        state.ReconnectState = ReconnectState.WaitForConnected;
        if (state == worldConnectionState_)
            Link?.UpdatePing(PingOfTimeout);
        channel.Disconnect();
    }

    void OnWorldEcho()
    {
        var delay = Ticks - worldConnectionState_.LastSendTicks;
        worldConnectionState_.LastRecvEchoTime = Now;
        Volatile.Write(ref delayMs_, delay);
        // During a pause beats may have moved the send stamp, so the delay need not count from the
        // real echo and is not reported as ping. The action is kept for reuse and reads the delay
        // when it runs.
        if (!IgnoreEchoTimeout())
            Post(updatePing_ ??= () => Link?.UpdatePing((int)GetDelayTime()));
    }

    bool IgnoreEchoTimeout()
    {
        var start = Volatile.Read(ref pauseEchoStartTime_);
        // NotPaused must be ruled out first: subtracting long.MinValue wraps to a negative number,
        // which would pass as a pause.
        return start != NotPaused && Ticks - start < WORLD_ECHO_PAUSE_MAX_DURATION;
    }

    void Post(Action action)
    {
        if (mainThreadContext_ == null)
            action();
        else
            mainThreadContext_.Post(static action => ((Action)action!)(), action);
    }

    /// <summary>The main thread and the network loop thread share it.</summary>
    sealed class ConnectionState(ChannelType channel, long echoDuration, long echoTimeoutDuration)
    {
        /// <summary>
        /// An enum can be volatile but a long cannot, so the stamps below go through Volatile,
        /// which also keeps a 32-bit process from reading half of one.
        /// </summary>
        volatile ReconnectState reconnectState;
        long lastSendEchoTime;
        long lastRecvEchoTime;
        long lastSendTicks;

        public ChannelType Channel => channel;

        /// <summary>From one echo to the next.</summary>
        public long EchoDuration => echoDuration;

        public long EchoTimeoutDuration => echoTimeoutDuration;

        public ReconnectState ReconnectState
        {
            get => reconnectState;
            set => reconnectState = value;
        }

        public long LastSendEchoTime => Volatile.Read(ref lastSendEchoTime);

        public long LastSendTicks => Volatile.Read(ref lastSendTicks);

        public long LastRecvEchoTime
        {
            get => Volatile.Read(ref lastRecvEchoTime);
            set => Volatile.Write(ref lastRecvEchoTime, value);
        }

        /// <summary>
        /// Takes the same moment on two clocks: utcMs is for showing and comparing with replies,
        /// ticks for measuring waits, which a change of the device's clock must not distort.
        /// </summary>
        public void Sent(long utcMs, long ticks)
        {
            Volatile.Write(ref lastSendEchoTime, utcMs);
            Volatile.Write(ref lastSendTicks, ticks);
        }
    }
}
