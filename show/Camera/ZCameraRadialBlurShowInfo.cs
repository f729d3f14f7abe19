/*
 * Blurs the picture around a point while the clip runs. Init fixes that point once, from the
 * record or from a skill's hit seen through the main camera, and the updates send it on unchanged.
 */
namespace Orvex.ZGame;

/// <summary>The picture blurs away from a point, which may be where a blow lands.</summary>
public sealed class ZCameraRadialBlurShowInfo : ZShowInfo<ZCameraRadialBlurShowInfo, CameraRadialBlurData>
{
    static readonly float[] noMask = new float[5];

    Vector2 center_;

    public override void Init(CameraRadialBlurData record, long showId, int categoryId)
    {
        center_ = new Vector2(record.Share.PositionX, record.Share.PositionY);
        // Runs before base.Init, so it works from the record and id passed in. When a hit is
        // followed, the record's position is an offset in the world from the hit; with no hit or
        // no camera it stays a point on the screen.
        if (record.Share.IsFollowHit && FindHit(record, showId) is { } place && CameraManager.Instance.MainCamera is { } camera)
            center_ = camera.WorldToViewport(place + new Vector3(center_.X, center_.Y)) is var seen ? new Vector2(seen.X, seen.Y) : center_;
        base.Init(record, showId, categoryId);
    }

    protected override void OnUpdate(float deltaTime)
    {
        var share = Data.Share;
        // The intensity curve replaces the fixed intensity, whereas the distance curve scales the
        // distance.
        CameraManager.Instance.UpdateRadialBlur(true, share.IsUseIntensityCurve ? share.IntensityCurve.At(ClipProgress) : share.Intensity,
            share.Distance * share.DistanceCurve.At(ClipProgress), center_.X, center_.Y, share.MaskParms is { Length: >= 5 } mask ? mask : noMask);
    }

    protected override void OnStop() => CameraManager.Instance.UpdateRadialBlur(false, 0, 0, 0.5f, 0.5f, noMask);

    Vector3? FindHit(CameraRadialBlurData record, long showId)
    {
        if (ZLogicCache.Instance.GetStageInfo((int)showId, record.BaseShare.stateId, EBattleDataType.ESkill)?.EventData?.HitDataList is { } hits)
            foreach (var hit in hits)
                if (hit.EventId == record.Share.HitIndex)
                    return ZHitMgr.GetSkillHitCenterPos(Host!, (int)showId, hit);
        return null;
    }
}
