/*
 * Works out how a vehicle's flight starts, whether as a ride jump, a bounce or a fall, and leaves
 * the way and the rise in Host attributes, from which ZStateVehicleJumpComp shows it. The jump and
 * fall states both call Init on entry and UnInit on exit, so what belongs to the whole flight has
 * to outlive the change from one to the other.
 */
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Carries a vehicle that the player steers through the air.</summary>
public sealed class CtrlVehicleJumpComp : CtrlJumpBase
{
    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        if (CurrentState != EActorState.ActorStateJump)
            return;
        if (Host.GetLocalAttrJumpType() != EJumpType.EBounceJump)
            Host.SetLocalAttrBounceJumpId(0);
        // TryGetJumpInfo reads this flag, so the next jump is a ride jump unless something bounces
        // the vehicle again.
        Host.SetIsBounced(false);
    }

    public override void UnInit(EActorState toState)
    {
        // The bounce id lasts from the rise into the fall and ends with the flight.
        if (toState is not (EActorState.ActorStateJump or EActorState.ActorStateFall))
            Host.SetLocalAttrBounceJumpId(0);
        base.UnInit(toState);
    }

    public override void TryGetJumpInfo(EActorState fromState, out EJumpType jumpType, out int jumpStep) =>
        (jumpType, jumpStep) = (Host.IsBounced() ? EJumpType.EBounceJump : EJumpType.ERideJump, 0);

    protected override void InitJumpInfo(EActorState fromState)
    {
        var (way, rise, sign) = (Host.GetLocalAttrJumpHorVector(), 0f, 1);
        if (JumpConfig is { PathType: EJumpPathType.EVelocity } config)
        {
            if (Host.GetLocalAttrBounceJumpId() < 1)
            {
                // An HV0 of 0 stands back for the current move speed. A negative speed goes
                // against the input but keeps the facing: with -5 and an input of length 1, way
                // points 5 backwards, way * sign points forwards again, and JumpStartHorVelocity
                // becomes -5.
                var speed = config.HV0 != 0 ? config.HV0 : Host.GetAttrVirtualMoveVelocity();
                (way, rise, sign) = (CtrlComp!.GetInputDir() * speed, config.GetVerVelocity(0), speed < 0 ? -1 : 1);
            }
            else
            {
                var bounce = Host.GetLocalAttrBounceJumpVel();
                (way, rise) = (new(bounce.X, 0, bounce.Z), bounce.Y);
            }
            JumpForwardRot = ZMathExtension.LookRotation(way * sign, Host.GetLocalAttrVirtualRot());
        }
        Host.SetLocalAttrJumpHorVector(way);
        Host.SetLocalAttrJumpVerVelocity(rise);
        JumpStartHorVelocity = sign * way.Length;
    }

    protected override void InitFallInfo(EActorState fromState)
    {
        JumpConfig = FindConfig(Host.GetLocalAttrJumpType());
        // After a jump the stored vector still holds, so the input sets the way only when the
        // ground is lost in the default state.
        if (fromState == EActorState.ActorStateDefault)
        {
            JumpStartHorVelocity = Host.GetAttrVirtualMoveVelocity();
            Host.SetLocalAttrJumpHorVector(CtrlComp!.GetInputDir() * JumpStartHorVelocity);
        }
    }
}
