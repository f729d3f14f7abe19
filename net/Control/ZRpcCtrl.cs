using DAraz;
using DAraz.Interface;
using Orvex;
using Quilmet.ZNet;
using VeltEngine;

namespace Quilmet.ZRpc;

/// <summary>Owns the two channels: Gateway with most services, and World with the scene.</summary>
public sealed partial class ZRpcCtrl : ZSingleton<ZRpcCtrl>, IRpcCtrl, ILifecycle, IUpdate, ILateUpdate
{
    /// <summary>A session that the server breaks twice within these seconds is not begun a third time unasked.</summary>
    const double RepeatSeconds = 60;

    readonly ZRpcImpl gateWayRpc_ = new();
    readonly ZRpcImpl worldRpc_ = new();
    readonly Dictionary<ulong, ChannelType> uuid2ChannelType_ = [];
    readonly IStubFactoryManager stubFactoryManager_;
    readonly IProxyFactoryManager proxyFactoryManager_;
    double unreadableAt_ = double.NegativeInfinity;

    ZRpcCtrl() => throw new InvalidOperationException("ZRpcCtrl must be initialized with stubFactoryManager and proxyFactoryManager");

    public ZRpcCtrl(IStubFactoryManager stubFactoryManager, IProxyFactoryManager proxyFactoryManager) =>
        (stubFactoryManager_, proxyFactoryManager_) = (stubFactoryManager, proxyFactoryManager);

    /// <summary>Whether the next reconnect of the World channel may continue the session.</summary>
    public bool EnableFastReconnect { get; set; } = true;

    public ConnectionType WorldConnectionType { get; private set; }

    /// <summary>The server's name for the World connection.</summary>
    public string ConnectGuid { get; set; } = "";

    public void Init()
    {
        ZNetCtrl.Instance.Init();
        gateWayRpc_.Start();
        worldRpc_.Start();
        worldRpc_.UseFrameUp = true;
        stubFactoryManager_.EachStubFactory((_, factory) => RpcOf(GetChannelType(factory.Name())).AddStub(factory));
        proxyFactoryManager_.EachProxyFactory((uuid, factory) =>
        {
            var channel = uuid2ChannelType_[uuid] = GetChannelType(factory.Name());
            RpcOf(channel).AddProxy(factory);
        });
    }

    public void UnInit()
    {
        worldRpc_.Stop();
        gateWayRpc_.Stop();
        ZNetCtrl.Instance.UnInit();
    }

    public void Update(float deltaTime)
    {
        Pump(gateWayRpc_);
        Pump(worldRpc_);
    }

    public void LateUpdate(float deltaTime) => worldRpc_.FrameUpdate();

    public IRpc? GetRpc(ChannelType channelType) => channelType switch
    {
        ChannelType.Gateway => gateWayRpc_,
        ChannelType.World => worldRpc_,
        _ => null,
    };

    public IRpc? GetRpcByProxyId(ulong proxyUuid) => uuid2ChannelType_.TryGetValue(proxyUuid, out var channel) ? GetRpc(channel) : null;

    public bool IsConnected(ChannelType channelType) => RpcOf(channelType).IsConnected();

    internal ZRpcImpl RpcOf(ChannelType channelType) =>
        (ZRpcImpl?)GetRpc(channelType) ?? throw new ArgumentOutOfRangeException(nameof(channelType), channelType, null);

    void Pump(ZRpcImpl rpc)
    {
        // Asked first: what the connection said last has to be known before anybody reconnects.
        var isDown = IsDown(rpc);
        var unreadable = rpc.TakeUnreadable();
        if ((rpc.Update() == ZRpcUpdateResult.RewindSequenceError || unreadable) && rpc == worldRpc_)
            EndSession(unreadable);
        if (!isDown || !IsDown(rpc) || rpc.UserData is not { } onDisconnect)
            return;
        rpc.UserData = null;
        (onDisconnect as Action)?.Invoke();
    }

    static bool IsDown(ZRpcImpl rpc) => rpc.GetTransfer().GetState() == ZTransferState.Disconnected;

    /// <summary>The reconnect begins a new session. Where that would bring the same again, the player decides.</summary>
    void EndSession(bool unreadable)
    {
        EnableFastReconnect = false;
        var now = Time.RealtimeSinceStartupDouble;
        var again = unreadable && now - unreadableAt_ < RepeatSeconds;
        if (unreadable)
            unreadableAt_ = now;
        var onDisconnect = worldRpc_.UserData as Action;
        if (again)
            worldRpc_.UserData = null;
        Disconnect(ChannelType.World, false);
        if (again)
            OpenReconnectFailPanel(onDisconnect);
    }
}
