/*
 * Names the acting character as the one who loses the buff; InteractionActionRemoveBuffBase does
 * the deleting.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

[RegisterService]
public sealed class InteractionActionRemoveClientBuff : InteractionActionRemoveBuffBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionRemoveClientBuff;

    protected override ZEntity? WhoLoses(InteractionTemplate template, ZEntity character) => character;
}
