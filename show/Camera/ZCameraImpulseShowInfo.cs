/*
 * Sends off one camera impulse from the host's position plus an offset, once its definition has
 * loaded. OnShow rents a cancel source and starts the load without waiting; OnStop and OnRecycle
 * hand the source back.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Something heavy is felt from where it strikes. Once sent off, it plays out.</summary>
public sealed class ZCameraImpulseShowInfo : ZShowInfo<ZCameraImpulseShowInfo, CameraImpulseData>
{
    ZCancelSource? cancelSource_;

    protected override void OnShow() => playerCameraImpulse(Data, cancelSource_ = ZCancelSource.Rent()).Forget();
    protected override void OnStop() => ZCancelSource.Return(ref cancelSource_);

    public override void OnRecycle()
    {
        ZCancelSource.Return(ref cancelSource_);
        base.OnRecycle();
    }

    /// <summary>
    /// The source comes in as a parameter so that it can be compared with cancelSource_ after the
    /// await: if the field has changed meanwhile, nothing is sent.
    /// </summary>
    async VeltTask playerCameraImpulse(CameraImpulseData data, ZCancelSource source)
    {
        ZShowDataCamera? asset = null;
        // Copied before the await, so the messages name the show that asked for the asset.
        var (show, path) = (ShowId, data.Share.impulseDefinitionPath);
        try
        {
            asset = await ZResLoader.Instance.LoadAssetAsync<ZShowDataCamera>(path, source.CreateToken());
            if (asset?.impulseDefinition is not { } definition)
                ZDebug.LogError(asset is null ? "[ZCameraImpulseShowInfo] asset Is Null ShowId = {0} Path = {1}" : "[ZCameraImpulseShowInfo] impulseDefinition Is Null ShowId = {0} Path = {1}", show, path);
            else if (ReferenceEquals(source, cancelSource_) && Host is { } host)
            {
                data.Share.impulseDefinition = definition;
                CameraManager.Instance.GenerateImpulse(data, host.GetLocalAttrVirtualPos() + data.Share.offset);
            }
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"相机震动数据错误 ShowId = {show} Path = {path}");
        }
        // Reached after success, cancellation and failure alike, since the exceptions are caught
        // above.
        ZResLoader.Instance.ReleaseAsset(ref asset);
    }
}
