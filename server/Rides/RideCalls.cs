using VexorServer.Calls;
using Zproto;
using Zrides;
using Zservice;

namespace VexorServer.Rides;

static class RideCalls
{
    public static void Register(Services services) =>
        services.On<GetOnRequest>("Rides", "GetOn", (link, call) => new RideReply { Result = link.Player!.GetOn(call.Kind) });

    public static void RegisterWorld(Services services) =>
        services.On<Zproto.World.Types.StopRide>("World", "StopRide", (link, _) => new ResultCode { Code = link.Player!.GetOff() ? EErrorCode.ErrSuccess : EErrorCode.ErrRideNotFind });
}
