using Zproto;

namespace VexorServer.Interactions;

/// <param name="Reported">what the client does and tells the end of, with the seconds that it takes at least</param>
/// <param name="Own">what the server does, and with what</param>
sealed record StageRule((EInteractionAction Action, float Seconds)[] Reported, (EInteractionAction Action, int[] Numbers)[] Own);
