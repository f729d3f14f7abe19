using Halvor.Rendering;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that colour the edges of the picture, or let it flicker.

public sealed class CameraFastVignetteTrack : TrackAssetEx<CameraFastVignetteBehaviour>;

public sealed class CameraFastVignette : PlayableAssetEx<CameraFastVignetteBehaviour>;

[Serializable]
public sealed class CameraFastVignetteBehaviour : VolumeClipBehaviour<CameraFastVignetteData, ZVignetteVolume>
{
    private protected override void OverrideVolume(ZVignetteVolume volume, CameraFastVignetteData data, float progress)
    {
        volume.topFrontColor.Override(data.Share.TopFrontColor);
        volume.topBackColor.Override(data.Share.TopBackColor);
        volume.bottomFrontColor.Override(data.Share.BottomFrontColor);
        volume.bottomBackColor.Override(data.Share.BottomBackColor);
        volume.screenRimColor.Override(data.Share.ScreenRimColor);
    }
}

public sealed class VeltVignetteTrack : TrackAssetEx<VeltVignetteBehaviour>;

public sealed class VeltVignette : PlayableAssetEx<VeltVignetteBehaviour>;

[Serializable]
public sealed class VeltVignetteBehaviour : VolumeClipBehaviour<VeltVignetteData, ZVeltVignetteVolume>
{
    private protected override void OverrideVolume(ZVeltVignetteVolume volume, VeltVignetteData data, float progress)
    {
        var share = data.Share;
        volume.vignetteType.Override(share.vignetteType);
        volume.color.Override(share.color);
        volume.intensity.Override(share.intensity * share.intensityCurve.At(progress));
        if (share.vignetteType == VignetteType.Gradient)
        {
            volume.lightColor.Override(share.lightColor);
            volume.center.Override(new(share.angleCurve.At(progress), 0));
            volume.smoothness.Override(share.smoothnessCurve.At(progress));
            return;
        }
        volume.center.Override(share.center);
        volume.smoothness.Override(share.smoothness * share.smoothnessCurve.At(progress));
        volume.rounded.Override(share.rounded);
        volume.ratioModify.Override(share.ratioModify);
    }
}

public sealed class CameraFlickerTrack : TrackAssetEx<CameraFlickerBehaviour>;

public sealed class CameraFlicker : PlayableAssetEx<CameraFlickerBehaviour>;

[Serializable]
public sealed class CameraFlickerBehaviour : VolumeClipBehaviour<CameraFlickerData, ZFlickerVolume>
{
    /// <summary>Its colours and pictures go before those of the clip.</summary>
    public FlickerObject? material;

    private protected override void OverrideVolume(ZFlickerVolume volume, CameraFlickerData data, float progress)
    {
        var share = data.Share;
        volume.min.Override(share.Min);
        volume.width.Override(share.Width);
        volume.flip.Override(share.Flip);
        volume.onlySky.Override(share.onlySky);
        volume.isEnabled.Override(share.IsEnabled);
        volume.isConfig.Override(material && material != null);
        if (material is not { } preset || !preset)
        {
            volume.skyColor.Override(share.skyColor);
            volume.whiteColor.Override(share.whiteColor);
            volume.blackColor.Override(share.blackColor);
            return;
        }
        volume.whiteColor.Override(preset.WhiteColor);
        volume.blackColor.Override(preset.BlackColor);
        volume.warpTex.Override(preset.WarpTex);
        volume.warpTex_ST.Override(preset.WarpTex_ST);
        volume.warpIntensity.Override(preset.WarpIntensity);
        volume.usePolaruv0.Override(preset.UsePolaruv0);
        volume.polarPrams0.Override(preset.PolarPrams0);
        volume.skyColor.Override(preset.SkyColor);
        volume.skyTex.Override(preset.SkyTex);
        volume.skyTex_ST.Override(preset.SkyTex_ST);
        volume.usePolaruv1.Override(preset.UsePolaruv1);
        volume.polarPrams1.Override(preset.PolarPrams1);
    }
}
