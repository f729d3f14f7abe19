/*
 * Runs a flicker over the picture with a material loaded by path. Init starts the load without
 * waiting for it, so updates pass a null material until it arrives. OnStop switches the flicker
 * off, while the material is kept until OnRecycle gives it back.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

public sealed class ZCameraFlickerShowInfo : ZShowInfo<ZCameraFlickerShowInfo, CameraFlickerData>
{
    ZCancelSource? cancelSource_;
    FlickerObject? material_;

    public override void Init(CameraFlickerData record, long showId, int categoryId)
    {
        if (!string.IsNullOrEmpty(record.Share.materialPath))
            Load(record.Share.materialPath).Forget();
        base.Init(record, showId, categoryId);
    }

    protected override void OnUpdate(float deltaTime)
    {
        var s = Data.Share;
        CameraManager.Instance.UpdateFlicker(true, s.IsEnabled, s.skyColor, s.whiteColor, s.blackColor, s.Min, s.Width, s.Flip, s.onlySky, material_);
    }

    protected override void OnStop() => CameraManager.Instance.UpdateFlicker(false, false, Color.White, Color.White, Color.Black, 0, 0, false, false, null);

    public override void OnRecycle()
    {
        ZCancelSource.Return(ref cancelSource_);
        ZResLoader.Instance.ReleaseAsset(ref material_);
        material_ = null;
        base.OnRecycle();
    }

    async VeltTask Load(string path)
    {
        // Rented before the first await, so the field is already set when Init goes on and
        // OnRecycle can hand the source back.
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            material_ = await ZResLoader.Instance.LoadAssetAsync<FlickerObject>(path, cancelSource_.CreateToken());
        }
        catch (ZCancelException) { }
    }
}
