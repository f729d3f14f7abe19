/*
 * Compares the current state of the player's state machine with the first parameter; without a
 * player it fails.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class PlayerStateCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypePlayerState, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player?.StateMachine.CurrentState == (EActorState)parameters[0];
}
