/*
 * Names the acting character as the buff's owner; InteractionActionBuffBase does the rest, and
 * subclasses cannot change the choice.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>The character gets it.</summary>
[RegisterService]
public class InteractionActionAddClientBuff : InteractionActionBuffBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionAddClientBuff;

    protected sealed override ZEntity? WhoGets(InteractionTemplate template, ZEntity character) => character;
}
