/*
 * Binds the calls about mounts, wind tunnels and riders' queues to the player behind the link.
 * Each handler passes the request's values to that player or his queue and wraps the outcome in a
 * reply, so the rules are kept there. The handlers rely on link.Player being set.
 */
using VexorServer.Calls;
using Zproto;
using Zrides;
using Zservice;

namespace VexorServer.Rides;

static class RideCalls
{
    public static void Register(Services services)
    {
        services.On<GetOnRequest>("Rides", "GetOn", (link, call) => new RideReply { Result = link.Player!.GetOn(call.Kind) });
        services.On<SitUpRequest>("Rides", "SitUp", (link, call) => new RideReply { Result = link.Player!.SitUp(call.Whose) });
        services.On<Zproto.World.Types.SetTunnel>("World", "SetTunnel", (link, call) =>
        {
            link.Player!.SetTunnel(call.TunnelId);
            return null;
        });
        services.On<Zproto.World.Types.RideMagneticAttachTo>("World", "RideMagneticAttachTo", (link, call) => new ResultCode { Code = link.Player!.HangOn(call.TargetUuid) });
        // Without a queue the comparison with true fails as well, so he gets ErrInternal.
        services.On<Zproto.World.Types.SyncCirclePathLength>("World", "SyncCirclePathLength",
            (link, call) => new ResultCode { Code = link.Player!.Queue?.Measure(link.Player, call.PathLength) == true ? EErrorCode.ErrSuccess : EErrorCode.ErrInternal });
        services.On<Zproto.World.Types.StopRide>("World", "StopRide", (link, _) => new ResultCode { Code = link.Player!.GetOff() ? EErrorCode.ErrSuccess : EErrorCode.ErrRideNotFind });
    }
}
