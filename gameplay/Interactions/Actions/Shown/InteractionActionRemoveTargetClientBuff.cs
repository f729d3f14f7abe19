/*
 * Names the template's host as the one who loses the buff; without a host, the base class deletes
 * nothing.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

[RegisterService]
public sealed class InteractionActionRemoveTargetClientBuff : InteractionActionRemoveBuffBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionRemoveTargetClientBuff;

    protected override ZEntity? WhoLoses(InteractionTemplate template, ZEntity character) => template.Host;
}
