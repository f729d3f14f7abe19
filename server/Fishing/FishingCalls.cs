/*
 * Connects the fishing calls of clients with their player, and turns a refusal, null or false,
 * into ErrInternal.
 */
using VexorServer.Calls;
using Zfishing;
using Zproto;
using Zservice;

namespace VexorServer.Fishing;

static class FishingCalls
{
    public static void Register(Services services)
    {
        services.On<CastRequest>("Fishing", "Cast", (link, _) => link.Player!.CastLine() is { } bite
            ? new CastReply { Fish = bite.Fish, Size = bite.Size, WaitMs = bite.WaitMs } : new CastReply { Result = EErrorCode.ErrInternal });
        // A call without a request becomes stage -1, which MayFollow refuses like any number it
        // does not know.
        services.On<Zproto.World.Types.FishingSetStage>("World", "FishingSetStage", (link, call) => Code(link.Player!.ReachFishingStage((FishingStage)(call.VRequest?.Stage ?? -1))));
        services.On<Nothing>("World", "FishingExit", (link, _) => Code(link.Player!.StopFishing()));
    }

    static ResultCode Code(bool isDone) => new() { Code = isDone ? EErrorCode.ErrSuccess : EErrorCode.ErrInternal };
}
