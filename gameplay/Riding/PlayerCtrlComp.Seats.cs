using Zproto;

namespace Orvex.ZGame;

// Who waves or strikes from his seat on a vehicle stays there, and sits again afterwards.
partial class PlayerCtrlComp
{
    CtrlRideVehicleComp CarriedBy => Host.GetComponent<CtrlRideVehicleComp>()!;

    /// <summary>What the player is on the vehicle that carries him; null on his own feet.</summary>
    EActorState? Seat => Host.GetAttrRideId() != 0 && Host.GetRideType() == ERideType.RideTypeVehicle && ZEntityMgr.Instance.GetEntity(Host.GetAttrRideUuid()) is { } vehicle
        ? vehicle.GetVehicleController() == Host.Uuid ? EActorState.ActorStateRideControl : EActorState.ActorStateRide : null;

    public bool IsSeatedIn(EActorState state) => Seat != null
        && state is EActorState.ActorStateRide or EActorState.ActorStateRideControl or EActorState.ActorStateAction or EActorState.ActorStateSkill;

    protected override EActorState Settle(EActorState toState) =>
        toState is EActorState.ActorStateDefault or EActorState.ActorStateFall && CarriedBy.IsInitialized && Seat is { } seat ? seat : toState;

    /// <summary>The vehicle has lost him in the middle of something else.</summary>
    void LeaveSeat()
    {
        if (CarriedBy.IsInitialized && !Host.IsInVehicle)
            CarriedBy.UnInit(CurrentState);
    }
}
