/*
 * Applies the server's transport option and, when that is "auto", watches the echo times given to
 * UpdatePing. They fill a ring of four samples, whose weighted average is compared with a
 * threshold. A slow channel on another transport goes to TCP at once, whereas one on TCP first has
 * UDP probed and moves only if that is faster. UpdateRemoteEndPoint has to supply host and port
 * before a probe, and resets the measuring.
 */
using DAraz;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace ZRpc;

/// <summary>Chooses what carries the World channel: what the server wants or, when it leaves that open, what answers faster.</summary>
public sealed partial class WorldNetworkController
{
    const string OptionKey = "WorldConnectionType";
    const long ConnectionSwitchIntervalSec = 60, AveragePingThreshold = 400;
    const int MaxPingHistoryCount = 4;

    readonly int[] _pingHistory = new int[MaxPingHistoryCount];
    /// <summary>
    /// Place of the oldest sample. It stays 0 until the ring is full.
    /// </summary>
    int _pingHistoryStartIndex;
    int _pingHistoryCount;
    string _host = "";
    int _port;
    double _lastChangeConnectionTypeTime;
    /// <summary>
    /// Also marks that UDP was probed for this endpoint: only UpdateRemoteEndPoint sets it back to
    /// null, so there is one probe per endpoint.
    /// </summary>
    CancellationTokenSource? _cancellationTokenSource;

    /// <summary>Whether the server leaves the choice to the client.</summary>
    public bool AutoSwitchConnectionType { get; private set; }

    static double Now => Time.RealtimeSinceStartupDouble;

    public async VeltTask FetchAndUseOptions()
    {
        if (ServiceRegister.GetGrpcCharactorProxy(ZRpcCtrl.Instance, true) is not { } proxy)
            return;
        var request = GetClientOptionsRequest.Rent();
        request.Keys.Add(OptionKey);
        var reply = await proxy.GetClientOptions(request, ZCancelSource.NeverCancelToken);
        var option = "";
        // After a null reply, an error code or a missing key no case below matches, and the
        // present choice stays.
        if (reply is { ErrCode: 0, Options: { } options } && options.TryGetValue(OptionKey, out var found))
            option = found;
        reply?.Recycle();
        switch (option)
        {
            case "tcp":
                Use(ConnectionType.Tcp);
                break;
            case "udp":
                Use(ConnectionType.ZUdp);
                break;
            case "auto":
                AutoSwitchConnectionType = true;
                break;
        }

        void Use(ConnectionType type)
        {
            // A type that differs from the current one disconnects the World channel, which then
            // reconnects over the new transport.
            ZRpcCtrl.Instance.SetWorldConnectionType(type);
            AutoSwitchConnectionType = false;
        }
    }

    /// <summary>Another server: everything is measured anew.</summary>
    public void UpdateRemoteEndPoint(string host, int port)
    {
        (_host, _port) = (host, port);
        ClearHistory();
        // Set back by a whole interval, so that the new server may cause a switch as soon as four
        // samples are in.
        _lastChangeConnectionTypeTime = Now - ConnectionSwitchIntervalSec;
        // A probe still under way for the old host sees this after its await and drops its result.
        _cancellationTokenSource?.Cancel();
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = null;
    }

    /// <summary>Takes how long an echo of the World channel was under way. A slow channel may change its transport.</summary>
    public void UpdatePing(int delayMs)
    {
        if (!AutoSwitchConnectionType)
            return;
        if (_pingHistoryCount < MaxPingHistoryCount)
            _pingHistory[_pingHistoryCount++] = delayMs;
        else
        {
            // The fifth sample overwrites place 0 and moves the start to 1, where the second
            // sample is now the oldest.
            _pingHistory[_pingHistoryStartIndex] = delayMs;
            _pingHistoryStartIndex = (_pingHistoryStartIndex + 1) % MaxPingHistoryCount;
        }
        if (Now - _lastChangeConnectionTypeTime < ConnectionSwitchIntervalSec || _pingHistoryCount < MaxPingHistoryCount)
            return;
        var comparePing = AveragePing();
        if (comparePing < AveragePingThreshold)
            return;

        // Noted even if only a probe follows or nothing at all, so the next decision is at least
        // 60 seconds away.
        _lastChangeConnectionTypeTime = Now;
        if (ZRpcCtrl.Instance.WorldConnectionType != ConnectionType.Tcp)
            Switch(ConnectionType.Tcp);
        else if (_cancellationTokenSource == null)
        {
            _cancellationTokenSource = new();
            ChangeToZUdp(comparePing, _cancellationTokenSource.Token).Forget();
        }
    }

    /// <summary>Of the sample at this place from the oldest, which counts most.</summary>
    static float GetPingWeight(int index) => index switch { 0 => 0.4f, 1 => 0.3f, 2 => 0.2f, 3 => 0.1f, _ => 0 };

    int AveragePing()
    {
        // The weights add up to 1. Samples of 400, 500, 600 and 700, oldest first, give 160 + 150
        // + 120 + 70 = 500, which is over the threshold.
        var sum = 0f;
        for (var i = MaxPingHistoryCount - 1; i >= 0; i--)
            sum += GetPingWeight(i) * _pingHistory[(_pingHistoryStartIndex + i) % MaxPingHistoryCount];
        return (int)MathF.Round(sum);
    }

    async VeltTask ChangeToZUdp(int comparePing, CancellationToken token)
    {
        var delay = await GetUdpDelayAsync(_host, _port);
        // Against an average of 500 a delay of 80 switches, while 500 does not; -1 means that UDP
        // gave no usable answer.
        if (delay != -1 && !token.IsCancellationRequested && delay < comparePing)
            Switch(ConnectionType.ZUdp);
    }

    void Switch(ConnectionType type)
    {
        // Samples of the old transport must not be held against the new one.
        ClearHistory();
        ZRpcCtrl.Instance.SetWorldConnectionType(type);
    }

    void ClearHistory() => _pingHistoryStartIndex = _pingHistoryCount = 0;
}
