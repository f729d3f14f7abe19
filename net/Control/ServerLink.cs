/*
 * Adapts the RPC controller to what the server clock needs: an echo and a connection state for
 * each channel, the loop's timer, and a request for the server's time. Measured delays go on to
 * the WorldNetworkController, which may change the transport because of them.
 */
using DAraz.Timer;
using Orvex.Utility;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using Zservice;

namespace ZRpc;

/// <summary>The channels as the server clock and its heartbeat use them.</summary>
public sealed class ServerLink(ZRpcCtrl ctrl, WorldNetworkController controller) : IServerLink
{
    readonly Channel gateway = new(ctrl, ChannelType.Gateway), world = new(ctrl, ChannelType.World);

    public ZTimer LoopTimer => ((ZNetLooper)ZNetCtrl.Instance.GetLooper()).Timer;

    public IServerChannel GetChannel(ChannelType type) => type == ChannelType.World ? world : gateway;

    /// <summary>
    /// Without a World proxy no request goes out, and the caller is not told.
    /// </summary>
    public void RequestServerTime(long clientMilliseconds) => ServiceRegister.GetWorldProxy(ctrl, true)?.ReqServerTime(clientMilliseconds);

    public void UpdatePing(int delayMs) => controller.UpdatePing(delayMs);

    sealed class Channel(ZRpcCtrl ctrl, ChannelType type) : IServerChannel
    {
        readonly IRpc rpc = ctrl.GetRpc(type)!;

        public bool IsConnected => rpc.IsConnected();

        public EchoState EchoState => rpc.EchoState;

        public void SendEcho() => rpc.SendEcho();

        public void OnEcho(Action received) => rpc.OnEcho(received);

        /// <summary>
        /// Passing false keeps the disconnect callback, so the loss can still lead to a reconnect.
        /// </summary>
        public void Disconnect() => ctrl.Disconnect(type, false);
    }
}
