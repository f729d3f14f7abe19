/*
 * Moves the player in the flow state, falling at a fixed speed, drifting forward while there is
 * input, and carried by wind. Update adds up these parts and passes the sum to the move context;
 * Blow fetches the wind and syncs its changes. UnInit clears up, depending on the state that
 * follows.
 */
using DAraz.Interface;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

public sealed class CtrlFlowComp : ZPlayerCtrlComponent, IUpdate
{
    /// <summary>
    /// The wind last synced; it shows when the wind has stopped.
    /// </summary>
    Vector3 lastAttachedVel_;

    AttachVelocityComp? Winds => Host.GetComponent<AttachVelocityComp>();

    public void Update(float deltaTime)
    {
        var velocity = Vector3.Down * Global.FlowDropSpeed;
        var rotation = Host.GetLocalAttrVirtualRot();
        var input = CtrlComp!.GetInputDir();
        var isSteered = input != Vector3.Zero;
        var drift = isSteered ? rotation * Vector3.Forward * Global.FlowForwardSpeed : Vector3.Zero;
        Host.SetLocalAttrJumpHorVector(drift);
        velocity += drift;
        if (isSteered)
            SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
        // Wind comes last because its sources are given the velocity with the drift already in it.
        velocity += Blow(velocity, deltaTime);
        // Without input there is no direction to look in, so turning is enabled only while
        // steering.
        MoveContext.SetSpeedMove(velocity.Length, velocity, EMoveOption.ECheckBoss, true)
            .SetAngleSpeedRotate(ZMathExtension.LookRotation(input, rotation), Global.FlowRotateSpeed, isSteered);
    }

    public override void UnInit(EActorState toState)
    {
        // A glider takes the wind along.
        if (toState != EActorState.ActorStateGlide)
            Winds?.ResetAttachedCurrentSpeed();
        lastAttachedVel_ = Vector3.Zero;
        base.UnInit(toState);
    }

    Vector3 Blow(in Vector3 velocity, float deltaTime)
    {
        if (Winds is not { } winds)
            return Vector3.Zero;
        var wind = winds.ProcessAttachedVelocity(EAttachVelocitySource.WindZone, velocity, deltaTime, false)
            + winds.ProcessAttachedVelocity(EAttachVelocitySource.WindRing, velocity, deltaTime, false)
            + winds.ProcessAttachedVelocity(EAttachVelocitySource.WindTornado, velocity, deltaTime, false);
        // Still air needs no sync. In the frame in which the wind stops, the last value is not
        // zero yet, so the zero goes out once.
        if (wind == Vector3.Zero && lastAttachedVel_ == Vector3.Zero)
            return wind;
        lastAttachedVel_ = wind;
        winds.SyncAttachVelocity(wind.Length, ZMathExtension.LookRotation(wind));
        SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
        return wind;
    }
}
