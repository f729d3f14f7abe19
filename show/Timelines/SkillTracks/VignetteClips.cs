/*
 * Plays three effects over the picture: two vignettes and a flicker. VolumeClipBehaviour looks for
 * the matching volume component when a clip begins. If it finds one, OverrideVolume writes the
 * record into it; if not, Tell sends the change to the preview.
 */
using Halvor.Rendering;
using Orvex.ZGame;

namespace Magic;

// Clips that colour the edges of the picture, or let it flicker.

public sealed class CameraFastVignetteTrack : PictureTrack<CameraFastVignetteBehaviour>;

public sealed class CameraFastVignette : PlayableAssetEx<CameraFastVignetteBehaviour>;

[Serializable]
public sealed class CameraFastVignetteBehaviour : VolumeClipBehaviour<CameraFastVignetteData, ZVignetteVolume, CameraFastVignetteChange>
{
    private protected override void OverrideVolume(ZVignetteVolume volume, CameraFastVignetteData data, float progress)
    {
        // Writes the four corner colours only; the rim colour has to be added here.
        VolumeValues.Write(volume, data, progress);
        volume.screenRimColor.Override(data.Share.ScreenRimColor);
    }

    private protected override void Tell(CameraFastVignetteChange change) => Preview.MessageInvoke(change);
}

public sealed class VeltVignetteTrack : PictureTrack<VeltVignetteBehaviour>;

public sealed class VeltVignette : PlayableAssetEx<VeltVignetteBehaviour>;

[Serializable]
public sealed class VeltVignetteBehaviour : VolumeClipBehaviour<VeltVignetteData, ZVeltVignetteVolume, VeltVignetteChange>
{
    /// <summary>
    /// Intensity and smoothness follow the progress, and with a gradient the angle does too.
    /// </summary>
    private protected override void OverrideVolume(ZVeltVignetteVolume volume, VeltVignetteData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(VeltVignetteChange change) => Preview.MessageInvoke(change);
}

public sealed class CameraFlickerTrack : PictureTrack<CameraFlickerBehaviour>;

public sealed class CameraFlicker : PlayableAssetEx<CameraFlickerBehaviour>;

[Serializable]
public sealed class CameraFlickerBehaviour : VolumeClipBehaviour<CameraFlickerData, ZFlickerVolume, CameraFlickerChange>
{
    /// <summary>
    /// Progress is not passed on: the same values are written at each moment of the clip.
    /// </summary>
    private protected override void OverrideVolume(ZFlickerVolume volume, CameraFlickerData data, float progress) => VolumeValues.Write(volume, data);

    private protected override void Tell(CameraFlickerChange change) => Preview.MessageInvoke(change);
}
