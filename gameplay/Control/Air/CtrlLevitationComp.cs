/*
 * Moves a levitating player along the up axis at a fixed speed, and sideways while the stick is
 * held. Update builds the velocity anew in each call, so only the host's rotation carries over
 * between frames. Walk mode is off from Init to UnInit.
 */
using DAraz.Interface;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

public sealed class CtrlLevitationComp : ZPlayerCtrlComponent, IUpdate
{
    /// <summary>Of the way to where the stick points, in a sixtieth of a second.</summary>
    const float SteerShare = 0.618f;

    public override void Init(EActorState fromState)
    {
        CharCtrl.IsInWalkMode = false;
        base.Init(fromState);
    }

    public void Update(float deltaTime)
    {
        var rotation = Host.GetLocalAttrVirtualRot();
        var facing = rotation * Vector3.Forward;
        var input = CtrlComp!.GetInputDir();
        var velocity = Vector3.Up * GlobalParkour.LevitationVerticalSpeed;
        if (input != Vector3.Zero)
        {
            facing = FrameShare.Turn(rotation, input, SteerShare, deltaTime);
            // Follows the turned facing rather than the stick, so the path bends round instead of
            // snapping.
            velocity += facing * GlobalParkour.LevitationCtrlHorizontalSpeed;
        }
        MoveContext.SetSpeedMove(velocity.Length, velocity, EMoveOption.ECheckBoss, true).SetSimpleRotate(ZMathExtension.LookRotation(facing, rotation), true);
    }

    public override void UnInit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        base.UnInit(toState);
    }
}
