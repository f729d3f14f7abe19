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
        services.On<Zproto.World.Types.StopRide>("World", "StopRide", (link, _) => new ResultCode { Code = link.Player!.GetOff() ? EErrorCode.ErrSuccess : EErrorCode.ErrRideNotFind });
    }
}
