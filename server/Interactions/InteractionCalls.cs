/*
 * Registers the handlers for interaction calls of the World service. They unpack a message and
 * pass it to the link's player, which has to be set by then, and the player's error code becomes
 * the reply.
 */
using VexorServer.Calls;
using Zproto;
using Zservice;

namespace VexorServer.Interactions;

/// <summary>What clients say of their interactions, which is no more than their word.</summary>
static class InteractionCalls
{
    public static void Register(Services services)
    {
        // Without VInfo the type is null, which falls to the last case and gives ErrInternal.
        services.On<Zproto.World.Types.Interaction>("World", "Interaction", (link, call) => Code(call.VInfo?.Type switch
        {
            EInteractionTemplateAction.EinteractionTemplateBegin => link.Player!.BeginUse((long)call.VInfo.ObjectId, call.VInfo.TemplateId, call.VInfo.PosId),
            EInteractionTemplateAction.EinteractionTemplateAbort => link.Player!.EndUse(),
            _ => EErrorCode.ErrInternal,
        }));
        services.On<Zproto.World.Types.InteractionActionEnd>("World", "InteractionActionEnd",
            (link, call) => Code(link.Player!.ReportAction(call.CurStage, call.ActionType, call.IsSuccess)));
        services.On<Zproto.World.Types.UserNotifyTrigger>("World", "UserNotifyTrigger", (link, call) =>
        {
            // Other kinds of trigger, or none, are passed over. Entering and leaving share one
            // call, told apart by its flag.
            if (call.VInfo is { Type: ENotifyTrigger.EtypeInZone or ENotifyTrigger.EtypeOutZone } info)
                link.Player!.Cross((int)info.TriggerActorTableUid, info.Type == ENotifyTrigger.EtypeInZone);
            return null;
        });
    }

    static ResultCode Code(EErrorCode code) => new() { Code = code };
}
