/*
 * Shifts the camera and its look point by offsets that fade in and out over the clip. OnShow
 * blocks zoom and vertical rotation where the record doesn't allow them, and OnStop gives them
 * back.
 */
namespace Orvex.ZGame;

/// <summary>The camera steps aside for a while.</summary>
public sealed class ZCameraOffsetShowInfo : ZShowInfo<ZCameraOffsetShowInfo, CameraOffsetData>
{
    bool isIgnoredY_, isIgnoredZ_;

    protected override void OnShow()
    {
        (isIgnoredZ_, isIgnoredY_) = (!Data.Share.enableOperateZoom, !Data.Share.enableOperateRotY);
        Ignore(true);
    }

    protected override void OnUpdate(float deltaTime)
    {
        var share = Data.Share;
        var weight = Weight();
        // With a base set, the offset runs from the base at weight 0 to the full value at 1;
        // without one it starts from zero.
        CameraManager.Instance.SetSkillCameraOffset(true,
            share.setCameraOffsetBase ? share.cameraOffsetBase + (share.cameraOffset - share.cameraOffsetBase) * weight : share.cameraOffset * weight,
            share.setLookOffsetBase ? share.lookOffsetBase + (share.lookOffset - share.lookOffsetBase) * weight : share.lookOffset * weight);
    }

    protected override void OnStop()
    {
        // Ignore reads the flags kept since OnShow, so they may be cleared only after this call.
        Ignore(false);
        isIgnoredY_ = isIgnoredZ_ = false;
        CameraManager.Instance.SetSkillCameraOffset(false, default, default);
    }

    float Weight()
    {
        var (time, length, speed) = (ClipTime, ClipDurationTime, ShowContext.Speed > 0 ? ShowContext.Speed : 1);
        if (time >= length)
            return 0;
        // Fades shorten with speed: a fadeInTime of 0.4 at speed 2 lasts 0.2, so at time 0.05 the
        // weight is 0.25.
        var (fadeIn, fadeOut) = (Data.Share.fadeInTime / speed, Data.Share.fadeOutTime / speed);
        return fadeIn > 0 && time < fadeIn ? time / fadeIn : fadeOut > 0 && time > length - fadeOut ? (length - time) / fadeOut : 1;
    }

    void Ignore(bool on)
    {
        if (isIgnoredZ_)
            ZIgnoreMgr.Instance.SetInputIgnore(EInputMask.Zoom, on, EIgnoreMaskSource.EBattleShowCameraOffset, ShowId);
        if (isIgnoredY_)
            ZIgnoreMgr.Instance.SetInputIgnore(EInputMask.RotationY, on, EIgnoreMaskSource.EBattleShowCameraOffset, ShowId);
    }
}
