/*
 * Glides the player by feeding pitch and speeds from local attributes into the move context and
 * storing the results for the next frame. Init sets the starting values, Update adds wind,
 * steering and the speed effect, and UnInit undoes what would outlast the glide. Steering comes
 * from the stick or from the angle between camera and body.
 */
using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

public sealed partial class CtrlGlideComp : ZPlayerCtrlComponent, IUpdate
{
    const ulong INPUT_MASK = 1ul << (int)EInputMask.Walk | 1ul << (int)EInputMask.Run;
    const long IgnoreOperation = 4;

    /// <summary>
    /// Also tells whether walking input is being ignored, so it must change only together with that
    /// setting.
    /// </summary>
    bool isCameraSteering_;
    Vector3 lastAttachedVel_;
    /// <summary>
    /// The ring that last started a lift; 0 for none.
    /// </summary>
    long windRingUuid_;
    Vector3 windRingPos_;
    Vector3 windRingAxis_;
    /// <summary>
    /// Seconds of lift left.
    /// </summary>
    float windRingFixDuration_;

    AttachVelocityComp? Winds => Host.GetComponent<AttachVelocityComp>();

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Host.SetLocalAttrGlideRotAngle(Global.GlideParamDefAngle);
        Host.SetLocalAttrGlideVelocityV(0);
        Host.SetLocalAttrGlideVelocityH(Global.GlideParamVHorMin);
        UpdateMode();
    }

    /// <summary>The glider follows the stick, or the camera; then the keys for walking do nothing.</summary>
    public void UpdateMode() => SetCameraSteering(Host.GetLocalAttrGlideCtrlMode() == EGlideCtrlMode.ECamera);

    public void Update(float deltaTime)
    {
        var pitch = Host.GetLocalAttrGlideRotAngle();
        // Must come before the move is set, since a wind ring changes the pitch through the
        // reference.
        var wind = Blow(deltaTime, ref pitch);
        // Landscape mode takes steering away, but wind and movement go on.
        var input = Host.GetAttr<bool>(EAttrLocalType.ELandscapeMode) ? Vector2.Zero : getControlDir();
        if (input != Vector2.Zero)
            SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
        MoveContext.SetGlideMove(Host.GetLocalAttrGlideVelocityV(), Host.GetLocalAttrGlideVelocityH(), pitch, input, wind, 0, true);
        PlaySpeedEffect(Host.GetLocalAttrVirtualRot() * Vector3.Forward * Host.GetLocalAttrGlideVelocityH() + Vector3.Up * Host.GetLocalAttrGlideVelocityV(), deltaTime);
    }

    public override void UnInit(EActorState toState)
    {
        // Flow goes on with the wind speed built up so far, so only the velocity attached to the
        // move is cleared; other states start without it.
        if (toState == EActorState.ActorStateFlow)
            Host.SetAttr(EAttrLocalType.EContextMoveAttachVelocity, Vector3.Zero);
        else
            Winds?.ResetAttachedCurrentSpeed();
        // Gives the walking keys back if camera steering had taken them.
        SetCameraSteering(false);
        EndSpeedEffect();
        lastAttachedVel_ = Vector3.Zero;
        (windRingUuid_, windRingFixDuration_) = (0, 0);
        base.UnInit(toState);
    }

    /// <summary>
    /// The move itself works out the new speeds and pitch; without this step each frame would start
    /// again from the old values.
    /// </summary>
    protected override void OnMoveComplete()
    {
        Host.SetLocalAttrGlideVelocityH(Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideSpeedH));
        Host.SetLocalAttrGlideVelocityV(Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideSpeedV));
        Host.SetLocalAttrGlideRotAngle(Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideRotAngle));
    }

    void SetCameraSteering(bool isOn)
    {
        // Calls without a change end here, so ignoring is switched on once and off once, however
        // often the mode is updated.
        if (isOn == isCameraSteering_)
            return;
        isCameraSteering_ = isOn;
        ZIgnoreMgr.Instance.SetInputIgnore(INPUT_MASK, isOn, EIgnoreMaskSource.EGlide, IgnoreOperation);
    }

    Vector3 Blow(float deltaTime, ref float pitch)
    {
        if (Winds is not { } winds)
            return Vector3.Zero;
        var wind = winds.ProcessAttachedVelocity(EAttachVelocitySource.WindZone, Vector3.Zero, deltaTime, false) * Global.GlideAttachVelocityWindZoneMultiple
            + winds.ProcessAttachedVelocity(EAttachVelocitySource.WindRing, Vector3.Zero, deltaTime, true) * Global.GlideAttachVelocityWindRingMultiple;
        wind += ThroughRing(winds, deltaTime, ref pitch);
        // Syncs changes only, among them the one back to zero.
        if (wind != lastAttachedVel_)
        {
            lastAttachedVel_ = wind;
            winds.SyncAttachVelocity(wind.Length, ZMathExtension.LookRotation(wind));
            SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
        }
        return wind;
    }

    /// <summary>A ring of wind lifts the glider into its middle and levels it for a moment.</summary>
    Vector3 ThroughRing(AttachVelocityComp winds, float deltaTime, ref float pitch)
    {
        // Leaving forgets the ring, so entering it again starts a new lift; time still left runs
        // on.
        if (!winds.GetAttachSourceInfo(EAttachVelocitySource.WindRing, out var uuid, out var position, out var rotation))
            windRingUuid_ = 0;
        else if (uuid != windRingUuid_)
        {
            (windRingUuid_, windRingPos_, windRingAxis_) = (uuid, position, rotation * Vector3.Up);
            // Set only for a new ring; staying inside does not prolong the lift.
            windRingFixDuration_ = Global.GlideWindRingFixTime;
        }
        // The last step may be shorter than the frame: with 0.01 seconds left of a 0.03 second
        // frame, only 0.01 is used.
        var time = MathF.Min(windRingFixDuration_, deltaTime);
        if (!(time > 0))
            return Vector3.Zero;
        windRingFixDuration_ -= time;
        // The target is level, 0, unless the ring's axis points below the horizon: an axis 120
        // degrees from up gives 90 - 120 = -30.
        pitch = Mathf.MoveTowards(pitch, MathF.Min(90 - Vector3.Angle(Vector3.Up, windRingAxis_), 0), time * Global.GlideWindRingFixAngleSpeed);
        // Height from the glider up to its projection on the ring's axis. With an upright axis
        // this is 0, so only tilted rings lift.
        var rise = windRingPos_.Y + Vector3.Project(CharCtrl.Position - windRingPos_, windRingAxis_).Y - CharCtrl.Position.Y;
        // Dividing by the time keeps the glider from overshooting: a rise of 0.1 in 0.02 seconds
        // needs a speed of 5, unless the limit is lower.
        return rise > 0 ? Vector3.Up * MathF.Min(rise / time, Global.GlideWindRingFixMoveSpeed) : Vector3.Zero;
    }

    Vector2 getControlDir()
    {
        // The stick also serves when there is no main camera.
        if (!isCameraSteering_ || Camera.Main is not { } camera || !camera)
            return PlayerInputController.Instance.InputDir;
        Vector3 body = Host.GetAttrGoRotation().EulerAngles, view = camera.Transform.Rotation.EulerAngles;
        // The angle at which steering is full: half of it gives 0.5, anything beyond stays at 1 or
        // -1. DeltaAngle takes the short way round, so 350 to 10 degrees counts as 20.
        float range = Global.GlideCameraControlRange;
        return new(Math.Clamp(Mathf.DeltaAngle(body.Y, view.Y) / range, -1, 1),
            Math.Clamp((Mathf.DeltaAngle(body.X, view.X) - Global.GlideCameraAngleOffsetX) / range, -1, 1));
    }
}
