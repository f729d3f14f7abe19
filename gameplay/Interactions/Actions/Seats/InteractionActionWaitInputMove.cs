/*
 * Holds the interaction at this action until a controlled player gives a direction other than
 * zero; for a character without player control, CanEnd stays false.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Lasts until the player wants to go.</summary>
[RegisterService]
public sealed class InteractionActionWaitInputMove : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionWaitInputMove;

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        character is PlayerEnt { PlayerCtrlComp: { } control } && control.GetInputDir() != Vector3.Zero;
}
