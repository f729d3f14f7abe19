/*
 * Keeps the shifts that shakes, skills and the photo mode ask for, and lays them on the current
 * camera. The setters only store vectors and flags; OffsetStep reads them, sums them through
 * CameraOffsetAttachment and writes the result to the LookAtOffset extension, so nothing moves
 * until it runs. ResetFov likewise raises a flag that ResetFovStep works off over several calls.
 * SetFOV, the damping methods and SetLookAtOffset write to the camera directly, and change nothing
 * when it is not there.
 */
using System.Runtime.CompilerServices;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// What shows and the photo mode do to the finished picture: shakes, shifts, a wider or narrower view.
partial class CameraManager
{
    internal const float DefaultVerticalDamping = 0.4f, DefaultYDamping = 0.5f;
    const float defaultZDamping_ = 1;
    const float resetFovSpeed_ = 5, defaultFov_ = 47, closeFov = 0.01f;

    /// <summary>
    /// Shakes and the photo mode both write isCameraShake_, so the last call decides it. While it
    /// or isSkillCameraOffset_ is up, OffsetStep applies the whole sum.
    /// </summary>
    bool isCameraShake_, isSkillCameraOffset_, resetFov_;
    Vector3 cameraShakeOffset_, skillCameraOffset_, skillLookAtOffset_, photoOffset_;
    int accrueShakeCount_;
    /// <summary>
    /// The last time the camera was visibly shifted, not the time a shake began; -1 when there is
    /// nothing to wait for.
    /// </summary>
    double lastShakeTime_ = -1;

    /// <summary>A shift that ends goes back gently, by so many metres a second.</summary>
    public bool IsSkillCameraOffsetInterruptDamping { get; set; }
    public float SkillCameraOffsetResumeSpeed { get; set; } = 3;

    public LookAtOffset? CurCameraOffset => Machine?.Current.CmCameraOffset_;

    /// <summary>
    /// The raw shake, before weakening and whatever the player's settings say.
    /// </summary>
    public Vector3 GetCurShakeOffset() => CurCameraOffset is { } ? cameraShakeOffset_ : default;

    /// <summary>Of shakes in quick succession each is weaker, as the tables have it.</summary>
    public Vector3 CameraOffsetAttachment =>
        (IsOn(EnumSettingID.CameraSeismicScreen) ? cameraShakeOffset_ * ShakeShare : default) + (IsOn(EnumSettingID.CameraMove) ? skillCameraOffset_ : default) + photoOffset_;

    public Vector3 CameraTrackObjectAttachment => IsOn(EnumSettingID.CameraMove) ? skillLookAtOffset_ : default;

    /// <summary>
    /// The count picks the entry and stays on the last one: with three entries, a count of 5 reads
    /// index 2. Without a table a shake keeps its full strength.
    /// </summary>
    float ShakeShare => ZGlobalMgr<Global>.Instance.CameraShakeWeakenQueue is { Length: > 0 } queue ? queue[Math.Min(accrueShakeCount_, queue.Length - 1)] : 1;

    static bool IsOn(EnumSettingID setting) => ZSettingUtility.GetSettingValueBool(setting, out _);

    public void SetShakeOffset(Vector3 offset, bool cameraShake) => (isCameraShake_, cameraShakeOffset_) = (cameraShake, cameraShake ? offset : default);

    public void StartShake() => accrueShakeCount_++;

    /// <summary>
    /// The vectors are stored even when the flag is false, and the sum still adds them while
    /// isCameraShake_ is up; pass zeros to take them out of it.
    /// </summary>
    public void SetSkillCameraOffset(bool isSkillOffset, Vector3 cameraOffset, Vector3 lookAtOffset) =>
        (isSkillCameraOffset_, skillCameraOffset_, skillLookAtOffset_) = (isSkillOffset, cameraOffset, lookAtOffset);

    public void SetPhotoOffset(Vector3 offset, bool openPhotoOffset) => (isCameraShake_, photoOffset_) = (openPhotoOffset, openPhotoOffset ? offset : default);

    /// <summary>
    /// Lowers flags only. The stored vectors stay, and the next OffsetStep eases the shift back or
    /// drops it.
    /// </summary>
    void ForgetOffsets() => isCameraShake_ = isSkillCameraOffset_ = isBeginSetFliDis_ = false;

    void OffsetStep(float deltaTime)
    {
        if (Machine!.CurrentFreeLook is null || CurCameraOffset is not { } extension)
            return;
        var now = ZTimeUtils.RealFrameTime;
        // After a long enough rest the next shakes count from the start again.
        if (lastShakeTime_ >= 0 && now - lastShakeTime_ > ZGlobalMgr<Global>.Instance.CameraShakeWeakenResetTime)
            (accrueShakeCount_, lastShakeTime_) = (0, -1);
        extension.m_Offset = isCameraShake_ || isSkillCameraOffset_ ? CameraOffsetAttachment
            : IsSkillCameraOffsetInterruptDamping ? CalculateOffsetResume(extension.m_Offset, deltaTime) : default;
        // Follows the skill flag alone: a shake moves the camera but not the point it looks at.
        extension.SkillLookAt = isSkillCameraOffset_ ? CameraTrackObjectAttachment
            : IsSkillCameraOffsetInterruptDamping ? CalculateOffsetResume(extension.SkillLookAt, deltaTime) : default;
        // 1e-10 is a length of 0.00001 squared. Any shift above that renews the time, also one
        // from a skill or one still gliding back, so the rest begins when the camera is still.
        if (extension.m_Offset.SquaredLength >= 1e-10f)
            lastShakeTime_ = now;
    }

    /// <summary>
    /// Shortens the shift by one step and keeps its direction: at speed 3 and 0.02 seconds the step
    /// is 0.06, so a length of 1 becomes 0.94.
    /// </summary>
    internal Vector3 CalculateOffsetResume(Vector3 currentOffset, float deltaTime)
    {
        var step = SkillCameraOffsetResumeSpeed * deltaTime;
        return currentOffset.SquaredLength < MathF.Sqrt(step) ? default : currentOffset * ((currentOffset.Length - step) / currentOffset.Length);
    }

    public float GetDefaultFov() => defaultFov_;

    public void SetFOV(float fov)
    {
        // Lowering the flag stops a reset under way, which would otherwise pull the new width back
        // to the usual one.
        if (GetDefaultCM() is { } look)
            (resetFov_, look.m_Lens.FieldOfView) = (false, fov);
    }

    /// <summary>Lets the view come back to its usual width.</summary>
    public void ResetFov() => resetFov_ = true;

    void ResetFovStep(float deltaTime)
    {
        if (!resetFov_ || GetDefaultCM() is not { } look)
            return;
        ref var fov = ref look.m_Lens.FieldOfView;
        // Covers a share of what is left: after 0.02 seconds a tenth, so 57 becomes 56. The clamp
        // keeps a step longer than 0.2 seconds from overshooting.
        fov += (defaultFov_ - fov) * Mathf.Clamp01(resetFovSpeed_ * deltaTime);
        // A share of the rest never quite arrives, so the last bit is jumped and the flag lowered.
        if (MathF.Abs(defaultFov_ - fov) < closeFov)
            (resetFov_, fov) = (false, defaultFov_);
    }

    public void SetCmFreeLook(ECmFreeLookType cmFreeLookType, float value) => Machine?.SetCmFreeLook(cmFreeLookType, value);

    public float GetCmFreeLook(ECmFreeLookType cmFreeLookType) => Machine?.GetCmFreeLook(cmFreeLookType) ?? 0;

    /// <summary>Which zoom puts the highest orbit at a height; -1 for a camera without orbits.</summary>
    public float GetZoomByTopHeight(ECameraState state, float value) =>
        Machine?.CurrentFreeLook is { } look ? ZMathExtension.Divide(value, ZMathExtension.Divide(look.m_Orbits[0].m_Height, GetContextMember(EContextMember.CurZoom))) : -1;

    /// <summary>One delay for all that the camera does.</summary>
    public void SetDamping(float enhanceDamping)
    {
        for (var i = 0; i < 3; i++)
            SetDamping(i, enhanceDamping, enhanceDamping, enhanceDamping, enhanceDamping);
    }

    /// <summary>Only on the middle orbit the camera is slow to go up, down and away.</summary>
    public void ResetDamping()
    {
        SetDamping(0, 0, 0, 0, 0);
        SetDamping(1, 0, DefaultYDamping, defaultZDamping_, DefaultVerticalDamping);
        SetDamping(2, 0, 0, 0, 0);
    }

    /// <summary>
    /// Sideways delay goes to both the body and the aim, so that they turn alike; a rig without one
    /// of these stages keeps the other's setting.
    /// </summary>
    void SetDamping(int rig, float sideways, float height, float distance, float pitch)
    {
        if (Machine?.CurrentFreeLook is not { } look)
            return;
        if (look.GetRig(rig).GetStage<CamrigOrbitalTransposer>() is { } body)
            (body.m_XDamping, body.m_YDamping, body.m_ZDamping) = (sideways, height, distance);
        if (look.GetRig(rig).GetStage<CamrigComposer>() is { } aim)
            (aim.m_HorizontalDamping, aim.m_VerticalDamping) = (sideways, pitch);
    }

    /// <summary>Moves what the cameras of the walking player and of selfies look at, as they see right and up.</summary>
    public void SetLookAtOffset(ECameraState cameraState, ETrackOffsetType trackOffsetType, float value)
    {
        ref var offset = ref OffsetOf(cameraState);
        if (Unsafe.IsNullRef(ref offset))
            return;
        // Other offset types are left alone here, and read as 0 in GetLookAtOffset.
        if (trackOffsetType == ETrackOffsetType.X)
            offset.X = value;
        else if (trackOffsetType == ETrackOffsetType.Y)
            offset.Y = value;
    }

    public float GetLookAtOffset(ECameraState cameraState, ETrackOffsetType trackOffsetType)
    {
        ref var offset = ref OffsetOf(cameraState);
        return Unsafe.IsNullRef(ref offset) ? 0 : trackOffsetType switch { ETrackOffsetType.X => offset.X, ETrackOffsetType.Y => offset.Y, _ => 0 };
    }

    /// <summary>
    /// Gives a reference into the camera's own field, so a write through it takes effect without
    /// copying back. For other states, or without the camera, it is a null reference: test it with
    /// Unsafe.IsNullRef before reading or writing, or the access throws.
    /// </summary>
    ref Vector3 OffsetOf(ECameraState cameraState)
    {
        if (cameraState == ECameraState.Default && Machine?.GetStateInstance(cameraState)?.CmCameraOffset_ is { } extension)
            return ref extension.m_LookatOffset;
        if (cameraState == ECameraState.SelfPhoto && Machine?.CmSelfPhoto?.GetStage<CamrigComposer>() is { } composer)
            return ref composer.m_TrackedObjectOffset;
        return ref Unsafe.NullRef<Vector3>();
    }
}
