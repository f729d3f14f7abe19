/*
 * Names the template's host as the buff's owner; if there is no host, the base class adds nothing.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>The host gets it.</summary>
[RegisterService]
public class InteractionActionAddClientBuffToTarget : InteractionActionBuffBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionAddClientBuffToTarget;

    protected sealed override ZEntity? WhoGets(InteractionTemplate template, ZEntity character) => template.Host;
}
