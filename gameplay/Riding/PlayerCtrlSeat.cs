/*
 * Ties the seat component to the control state: entering starts it, leaving ends it.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Sits on a vehicle, which carries the player. The server begins and ends it.</summary>
public abstract class PlayerCtrlSeat : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateDefault ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        // After a wave or a strike from the seat it is still initialized, and is not started
        // twice.
        if (Comp<CtrlRideVehicleComp>() is { IsInitialized: false } seat)
            seat.Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        // Action and skill keep the seat while a vehicle carries him.
        if (!CtrlComp.IsSeatedIn(toState))
            Comp<CtrlRideVehicleComp>().UnInit(toState);
        base.OnExit(toState);
    }
}
