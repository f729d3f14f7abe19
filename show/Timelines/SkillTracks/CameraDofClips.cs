using Halvor.Rendering;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that say what is sharp.

public sealed class CameraDofTrack : TrackAssetEx<CameraDofBehaviour>
{
    /// <summary>Left out on weak devices.</summary>
    public bool PCOnly;
}

public sealed class CameraDof : PlayableAssetEx<CameraDofBehaviour>;

[Serializable]
public sealed class CameraDofBehaviour : VolumeClipBehaviour<CameraDofData, ZDofVolume>
{
    /// <summary>Phones blur less.</summary>
    const float Share = 0.5f;

    /// <summary>Who stays sharp; usually nobody of those who act.</summary>
    public string FollowModel = "非演员";

    [NonSerialized] public Transform? Target;

    private protected override bool IsWanted => track is CameraDofTrack { PCOnly: false } || track is CameraDofTrack && QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone;

    private protected override void OverrideVolume(ZDofVolume volume, CameraDofData data, float progress)
    {
        var share = data.Share;
        var focus = Target ? Target!.Position : share.FocusTargetPos;
        volume.blurType.Override(share.BlurType);
        volume.blurIntensity.Override(share.BlurIntensity * share.BlurIntensityCurve.At(progress) * Share);
        volume.blurRadius.Override(share.BlurRadius);
        volume.focus.Override(share.Focus * share.FocusCurve.At(progress));
        volume.aperture.Override(share.Aperture * share.ApertureCurve.At(progress));
        switch (share.BlurType)
        {
            case BlurType.AreaBlur:
                volume.focusTargetPos.Override(focus + new Vector3(share.TargetPosCurve_X.At(progress), share.TargetPosCurve_Y.At(progress)));
                break;
            case BlurType.DepthBlur or BlurType.DepthBlurTarget:
                volume.focusTargetPos.Override(focus);
                break;
            case BlurType.Gaussian:
                volume.FarStart.Override(share.FarStart * share.FarStartCurve.At(progress));
                volume.FarEnd.Override(share.FarEnd * share.FarEndCurve.At(progress));
                break;
            case BlurType.Bokeh:
                OverrideLens(volume, share, progress);
                break;
        }
        volume.IsCutScene.Override(share.BlurType == BlurType.Bokeh);
    }

    public override void Release()
    {
        Target = null;
        base.Release();
    }

    static void OverrideLens(ZDofVolume volume, CameraDofDataShare share, float progress)
    {
        volume.FocusDistance.Override(share.FocusDistance * share.FocusDistanceCurve.At(progress));
        volume.FocalLength.Override(share.FocalLength * share.FocalLengthCurve.At(progress));
        volume.Aperture.Override(share.BokehAperture * share.BokehApertureCurve.At(progress));
        volume.BlendContrast.Override(share.BlendContrast * share.BlendContrastCurve.At(progress));
        volume.NearBlend.Override(share.NearBlend * share.NearBlendCurve.At(progress));
        volume.FarBlend.Override(share.FarBlend * share.FarBlendCurve.At(progress));
        volume.BladeCount.Override(share.BladeCount * share.BladeCountCurve.At(progress));
        volume.BladeCurvature.Override(share.BladeCurvature * share.BladeCurvatureCurve.At(progress));
        volume.BladeRotation.Override(share.BladeRotation * share.BladeRotationCurve.At(progress));
    }
}
