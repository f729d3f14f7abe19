/*
 * Seats and animates a character on a vehicle, while the vehicle's own components do the moving.
 * Update compares the ride stage and the seat with those it saw last, so that it acts on a change
 * and not in every frame.
 */
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows somebody who sits on a vehicle. The vehicle itself takes him along.</summary>
public sealed class ZStateRideVehicleMoveComp : ZStateComponent
{
    const int NoSeat = -1;

    ERideStage curRideStage_;
    int lastSeatIndex_ = NoSeat;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Host.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.ERide);
    }

    public override void UnInit(EActorState toState)
    {
        // A jump or fall keeps the stage, so that landing is not taken for getting on anew.
        if (toState is not (EActorState.ActorStateJump or EActorState.ActorStateFall))
            curRideStage_ = ERideStage.ERideNone;
        lastSeatIndex_ = NoSeat;
        base.UnInit(toState);
    }

    public override void Update(float deltaTime)
    {
        if (!Host.IsRiding)
            return;
        var (stage, seat) = (Host.GetRideStage(), Host.GetAttrRideIndex());
        var isStageChanged = stage != curRideStage_;
        curRideStage_ = stage;
        // The seat is noted when the refresh succeeds; otherwise the next update tries again.
        if (seat != lastSeatIndex_ && ZEntityHelper.RefreshVehicleSeatOffset(Host))
            lastSeatIndex_ = seat;
        if (stage != ERideStage.ERiding || !isStageChanged || ZEntityMgr.Instance.GetEntity(Host.GetAttrRideUuid()) is not { } vehicle)
            return;
        ZStateCompUtil.RefreshPassengerPos(vehicle);
        // On a standing vehicle he takes up the idle pose at once, with no fade.
        if (vehicle.GetLocalAttrVirtualMoveType() == EMoveType.MoveIdle)
            Play(EAnimBase.ERideIdle, fadeDuration: 0);
    }
}
