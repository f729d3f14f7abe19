/*
 * Places the camera at the player's position plus a configured offset and turns it by gyroscope
 * where there is one. OnEnter stores in offsetAngle_ the difference between where the player faces
 * and how the device is held, Update turns the view towards the result, and LateUpdate writes the
 * position that Update has worked out.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Sees what the character sees. A device that feels how it is held turns the view, others keep it as it was at the beginning.</summary>
public sealed class CameraStateVR() : CameraStateBase(ECameraState.VR)
{
    /// <summary>
    /// Degrees below which the view rests, and the share of the way taken per update. From 10
    /// degrees off, 8 remain, then 6.4, and after nine updates about 1.3, where it stops.
    /// </summary>
    const float SmallestTurn = 1.5f, TurnShare = 0.2f;

    static readonly Quaternion upright = Quaternion.Euler(-90, 0, 0);

    Vector3 targetCameraPos_, offsetAngle_, offsetPos_;
    bool isGyroscopeEnabled_;

    protected override void OnInit(Scenode rigObject)
    {
        // With any other length the offset stays zero, and the camera sits at the player's own
        // position.
        if (ZGlobalMgr<Global>.Instance.VRCameraPosOffset is [var x, var y, var z])
            offsetPos_ = new(x, y, z);
        else
            ZDebug.LogError("请策划检查全局配置 VRCameraPosOffset length is not 3");
    }

    protected override void InitTransitions() => AddTransition(ECameraState.SelfPhoto, static context =>
        context.PlayerState == EActorState.ActorStateSelfPhoto && context.PlayerInSelfPhotoLoopAnim && !context.CameraForceVR);

    protected override void OnEnter(ECameraState lastState)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || VirtualCamera is null)
            return;
        var facing = player.GetAttrGoRotation();
        isGyroscopeEnabled_ = Input.Gyro.Supported;
        if (!isGyroscopeEnabled_)
        {
            offsetAngle_ = facing.EulerAngles;
            return;
        }
        (Input.Gyro.Enabled, Input.Gyro.UpdateInterval) = (true, 0.1f);
        var (ahead, held) = (ZMathExtension.LookRotation(facing * Vector3.Forward).EulerAngles, Held);
        // Chosen so that Target gives the player's facing at the start. Facing 90 and held at 30,
        // Y becomes 90 - 330 = -240, and Target returns -240 + 360 - 30 = 90.
        offsetAngle_ = new(ahead.X - (360 - held.X), ahead.Y - (360 - held.Y), ahead.Z - held.Z);
    }

    protected override void OnExit(ECameraState toState) => (isGyroscopeEnabled_, offsetAngle_) = (false, default);

    /// <summary>
    /// The base update is not called, so this does not advance or end templates.
    /// </summary>
    public override void Update(float deltaTime)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || VirtualCamera is not { } camera)
            return;
        var rotation = camera.Transform.Rotation;
        if (!isGyroscopeEnabled_)
            camera.Transform.Rotation = Quaternion.Euler(offsetAngle_);
        else if (Target() is var target && Quaternion.Angle(target, rotation) > SmallestTurn)
            camera.Transform.Rotation = Quaternion.Slerp(rotation, target, TurnShare);
        // The offset is added along the world's axes and does not turn with the player.
        targetCameraPos_ = player.GetTransPosition() + offsetPos_;
    }

    public override void LateUpdate(float deltaTime) => ZMathExtension.SafeSetPosition(VirtualCamera?.Transform, targetCameraPos_);

    /// <summary>How the device is held, in degrees.</summary>
    static Vector3 Held => (upright * Input.Gyro.Attitude).EulerAngles;

    Quaternion Target()
    {
        var held = Held;
        // X and Y run against the device's angles and Z runs with them, just as OnEnter has
        // subtracted them. In the example there, holding Y at 40 instead of 30 gives 80.
        return Quaternion.Euler(offsetAngle_.X + 360 - held.X, offsetAngle_.Y + 360 - held.Y, held.Z + offsetAngle_.Z);
    }
}
