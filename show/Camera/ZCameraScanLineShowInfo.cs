/*
 * Runs a scan line with a texture loaded by path. Init starts the load, and the texture is written
 * into the record's share, which reaches the camera through Data in OnShow. OnRecycle takes it out
 * again and releases it.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A line runs over the land.</summary>
public sealed class ZCameraScanLineShowInfo : ZShowInfo<ZCameraScanLineShowInfo, CameraScanLineData>
{
    ZCancelSource? cancelSource_;
    Texture? texture_;

    public override void Init(CameraScanLineData record, long showId, int categoryId)
    {
        if (!string.IsNullOrEmpty(record.Share.StyleTexturePath))
            Load(record).Forget();
        base.Init(record, showId, categoryId);
    }

    protected override void OnShow() => CameraManager.Instance.StartCameraScanLine(Data);
    protected override void OnUpdate(float deltaTime) => CameraManager.Instance.UpdateCameraScanLine(ClipProgress);
    protected override void OnStop() => CameraManager.Instance.StopCameraScanLine();

    public override void OnRecycle()
    {
        ZCancelSource.Return(ref cancelSource_);
        // Cleared only if it is still the texture loaded here, so one set by something else stays.
        if (texture_ is not null && ReferenceEquals(Data.Share.StyleTexture, texture_))
            Data.Share.StyleTexture = null;
        ZResLoader.Instance.ReleaseAsset(ref texture_);
        texture_ = null;
        base.OnRecycle();
    }

    async VeltTask Load(CameraScanLineData record)
    {
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            record.Share.StyleTexture = texture_ = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(record.Share.StyleTexturePath, cancelSource_.CreateToken());
            // A clip already playing was started without the texture, so it is started again and
            // brought to its present progress. Otherwise the texture simply waits in the share for
            // OnShow.
            if (!IsPlaying)
                return;
            OnShow();
            OnUpdate(0);
        }
        catch (ZCancelException) { }
    }
}
