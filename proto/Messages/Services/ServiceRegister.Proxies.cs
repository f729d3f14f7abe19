using Quilmet.ZRpc;
using Zproxy;

namespace Zservice;

/// <summary>
/// The proxies to call services with. Ask at each use: clearing a channel makes its proxies forget the server's stub, and only
/// these make them follow it again.
/// </summary>
public static partial class ServiceRegister
{
    public static IGrpcCharactorProxy? GetGrpcCharactorProxy(IRpcCtrl ctrl, bool attached) => GetProxy<IGrpcCharactorProxy>(ctrl, 1232729813, attached);

    public static IPathFindingProxy? GetPathFindingProxy(IRpcCtrl ctrl, bool attached) => GetProxy<IPathFindingProxy>(ctrl, 1852533500, attached);

    public static ISocialProxy? GetSocialProxy(IRpcCtrl ctrl, bool attached) => GetProxy<ISocialProxy>(ctrl, 901134105, attached);

    public static IWorldProxy? GetWorldProxy(IRpcCtrl ctrl, bool attached) => GetProxy<IWorldProxy>(ctrl, 103198054, attached);

    /// <summary>Null while the service cannot be called.</summary>
    static T? GetProxy<T>(IRpcCtrl ctrl, ulong uuid, bool attached) where T : class
    {
        if (ctrl.GetRpcByProxyId(uuid) is not { } rpc || rpc.GetProxy(uuid) is not { } proxy || !(rpc.UseFrameUp || rpc.IsConnected()))
            return null;
        proxy.SetAttachStub(attached);
        return (T)proxy;
    }
}
