/*
 * Checks the states of a player's character from both sides: the client can be forced into a state
 * and out again, and the server answers requests to change it. Both tests run on a Stage, which
 * has to be stepped for anything to happen; only the second one has a server behind it.
 */
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Ways;

[Collection(nameof(RunningGame))]
public sealed class StateTests
{
    [Fact]
    public void Who_is_put_into_a_state_stays_in_it_and_walks_on_afterwards()
    {
        using var stage = new Stage().Player();
        foreach (var state in (ReadOnlySpan<EActorState>)[EActorState.ActorStateFishing, EActorState.ActorStateSelfPhoto, EActorState.ActorStateHomelandEdit, EActorState.ActorStateRide, EActorState.ActorStateRideControl])
        {
            Assert.True(stage.Me.PlayerCtrlComp!.ForceSwitchState(state), state.ToString());
            // A few frames must pass, since a state that ends itself on its first update would
            // still look right immediately after the switch.
            stage.Frames(5);
            Assert.Equal(state, stage.Me.StateMachine.CurrentState);
            stage.Me.PlayerCtrlComp.ForceSwitchState(EActorState.ActorStateDefault);
            Assert.True(stage.Me.GetComponent<CtrlMoveComp>()!.IsInitialized);
        }
    }

    [Fact]
    public void The_server_allows_only_states_that_it_knows_to_be_allowed()
    {
        using var stage = new Stage(withServer: true).Player();
        var world = Zservice.ServiceRegister.GetWorldProxy(Quilmet.ZRpc.ZRpcCtrl.Instance, true)!;
        Assert.Equal([EErrorCode.ErrSuccess, EErrorCode.ErrInternal, EErrorCode.ErrInternal], [Ask(EActorState.ActorStateDefault), Ask(EActorState.ActorStateDead), Ask((EActorState)99)]);

        // Steps the stage until the answer is there, so reading Result does not block the thread
        // that has to bring it.
        EErrorCode Ask(EActorState state)
        {
            var answer = world.ChangeCharFunctionState(state, DAraz.ZCancelSource.NeverCancelToken).AsTask();
            stage.Until(() => answer.IsCompleted);
            return answer.Result;
        }
    }
}
