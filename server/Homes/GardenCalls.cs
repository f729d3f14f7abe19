/*
 * Passes a deed in the garden to the house of the player's scene; without a house it fails.
 */
using VexorServer.Calls;
using Zgardens;
using Zproto;

namespace VexorServer.Homes;

static class GardenCalls
{
    public static void Register(Services services) => services.On<TendRequest>("Gardens", "Tend",
        (link, call) => new TendReply { Result = link.Player!.Scene.House?.Tend(link.Player, call.Uuid, call.Deed) ?? EErrorCode.ErrInternal });
}
