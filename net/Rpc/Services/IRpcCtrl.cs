namespace Quilmet.ZRpc;

/// <summary>The owner of the channels, for those who call services.</summary>
public interface IRpcCtrl
{
    IRpc? GetRpc(ChannelType channelType);

    /// <summary>The endpoint of a service, null for an unknown one.</summary>
    IRpc? GetRpcByProxyId(ulong proxyUuid);

    bool IsConnected(ChannelType channelType);
}
