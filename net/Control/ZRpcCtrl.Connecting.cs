using DAraz;
using VeltEngine;

namespace Quilmet.ZRpc;

public sealed partial class ZRpcCtrl
{
    static readonly HashSet<string> gatewayServices_ =
    [
        "GrpcCommunity", "Season", "Player", "GrpcCharactor", "Shop", "PathFinding", "Fish", "Friend", "Report", "ChitChat", "Mail", "WorldLogin",
        "WorldQuest", "Union", "Questionnaire", "Gasha", "WorldShop", "Statistics", "Exchange", "Photograph", "GrpcTeam", "Warehouse",
        "HttpPlatform", "Social",
    ];

    /// <summary>The channel of a service, or of its notifications.</summary>
    public static ChannelType GetChannelType(string serviceName)
    {
        const string notifications = "Ntf";
        if (serviceName.EndsWith(notifications, StringComparison.Ordinal))
            serviceName = serviceName[..^notifications.Length];
        return gatewayServices_.Contains(serviceName) ? ChannelType.Gateway : ChannelType.World;
    }

    /// <summary>True once the channel is open. The action runs once, when the connection is lost.</summary>
    public static async VeltTask<bool> ConnectAsync(ChannelType channelType, string ip, int port, int timeoutMilliSecond, Action? onDisconnect)
    {
        var rpc = Instance.RpcOf(channelType);
        rpc.UserData = onDisconnect;
        // What the last connection left unanswered would end this one.
        rpc.ResetEcho();
        var type = channelType == ChannelType.World ? Instance.WorldConnectionType : ConnectionType.Tcp;
        if (await rpc.GetTransfer().ConnectAsync(ip, port, timeoutMilliSecond, type) == 0)
            return false;
        while (true)
        {
            await VeltTask.NextFrame();
            switch (rpc.GetTransfer().GetState())
            {
                case ZTransferState.Connected:
                    return true;
                case ZTransferState.Disconnecting or ZTransferState.Disconnected:
                    return false;
            }
        }
    }

    /// <summary>The two buffer sizes are not needed.</summary>
    public static VeltTask<bool> ConnectAsync(
        ChannelType channelType, string ip, int port, int recvBufferSize, int sendBufferSize, int timeoutMilliSecond, Action? onDisconnect) =>
        ConnectAsync(channelType, ip, port, timeoutMilliSecond, onDisconnect);

    /// <summary>
    /// With <paramref name="ignoreOnDisconnect"/> nobody reconnects. Otherwise the World channel keeps its session for that.
    /// </summary>
    public void Disconnect(ChannelType channelType, bool ignoreOnDisconnect)
    {
        ZDebug.LogProduct($"Disconnect channelType:{channelType} {ignoreOnDisconnect}");
        var rpc = RpcOf(channelType);
        if (ignoreOnDisconnect)
            rpc.UserData = null;
        rpc.GetTransfer().Disconnect();
        rpc.ResetEcho();
        if (ignoreOnDisconnect || !rpc.UseFrameUp)
            rpc.Clear();
    }

    public void SetDisconnectCallback(ChannelType channelType, Action? onDisconnect) => RpcOf(channelType).UserData = onDisconnect;

    /// <summary>Takes effect at once: the World channel reconnects over the new transport.</summary>
    public void SetWorldConnectionType(ConnectionType connectionType)
    {
        if (connectionType == WorldConnectionType || !Enum.IsDefined(connectionType))
            return;
        WorldConnectionType = connectionType;
        Disconnect(ChannelType.World, false);
    }
}
