/*
 * Turns clients' calls into steps of a Pair. Ask creates one in the request stage, an accepting
 * Answer moves it to the response stage, and StartPlayAction to interacting, after which the
 * leader's client reports where the partner is. A step out of this order changes nothing and is
 * answered with ErrInternal.
 */
using VexorServer.Calls;
using VexorServer.World;
using Zcompany;
using Zproto;
using Zservice;

namespace VexorServer.Company;

/// <summary>What clients say of those with whom they do something together.</summary>
static class CompanyCalls
{
    public static void Register(Services services)
    {
        services.On<AskRequest>("Company", "Ask", (link, call) => Reply(Pair.Ask(link.Player!, call.CharId) != null));
        services.On<AnswerRequest>("Company", "Answer", (link, call) => Reply(call.IsAccepted ? link.Player!.Pair?.Accept(link.Player) == true : End(link.Player!)));
        services.On<EndRequest>("Company", "End", (link, _) => Reply(End(link.Player!)));
        // Begin wants the leader as caller, the right invitee within 3 metres and an accepted
        // request; comparing with true makes a missing Pair fail as well.
        services.On<Zproto.World.Types.StartPlayAction>("World", "StartPlayAction",
            (link, call) => new ResultCode { Code = Code(link.Player!.Pair?.Begin(link.Player, call.VInviteeId) == true) });
        services.On<Nothing>("World", "CancelAction", (link, _) => new ResultCode { Code = Code(End(link.Player!)) });
        services.On<Zproto.World.Types.SetInteractionPartnerPos>("World", "SetInteractionPartnerPos", (link, call) =>
        {
            if (call.VCurPos != null)
                link.Player!.Pair?.Lead(link.Player, Place.Of(call.VCurPos), call.VMoveType);
            return null;
        });
        services.On<Zproto.World.Types.InteractionWithNotPlayer>("World", "InteractionWithNotPlayer", (link, call) =>
        {
            Pair.With(link.Player!, call.VEntityConfigId, call.VActionId);
            return null;
        });

        static CompanyReply Reply(bool isDone) => new() { Result = Code(isDone) };
    }

    static EErrorCode Code(bool isDone) => isDone ? EErrorCode.ErrSuccess : EErrorCode.ErrInternal;

    /// <summary>
    /// True even without a Pair, so ending one that Step has already ended still succeeds.
    /// </summary>
    static bool End(Player player)
    {
        player.Pair?.End();
        return true;
    }
}
