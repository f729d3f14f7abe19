using Orvex.Core;
using Orvex.Utility;
using Orvex.Utility.Quality;
using static Orvex.ZGame.CameraManager.ECameraCullingType;

namespace Orvex.ZGame;

// Who hides layers of the scene from the main camera. Each shows again only what it hid itself.
partial class CameraManager
{
    readonly int[] cullingLayerMaskArr_ = new int[(int)ECount];

    /// <summary>What the camera saw at the start.</summary>
    public int DefaultCullingMask { get; private set; }

    /// <summary>A screen covers the whole scene.</summary>
    public bool ShowUIOnly { get; internal set; }

    /// <summary>The scene of a screen is drawn in place of the game's.</summary>
    public bool ShowUnrealScene { get; private set; }

    void InitCullingMask() => SetCullingMask(MainCamera!.CullingMask, Default);

    public void SetDefaultCullingMask()
    {
        cullingLayerMaskArr_[(int)Default] = ~DefaultCullingMask;
        UpdateCullingMask();
    }

    /// <summary>Shows exactly these, until anybody else changes what is hidden.</summary>
    public void SetCullingMask(int showLayer, ECameraCullingType cullingType)
    {
        cullingLayerMaskArr_[(int)cullingType] = ~showLayer;
        UpdateCullingMask(true, cullingType);
    }

    public void ResetCullingMask(ECameraCullingType cullingType)
    {
        cullingLayerMaskArr_[(int)cullingType] = 0;
        UpdateCullingMask();
    }

    public void OpenCullingMask(int showLayer, ECameraCullingType cullingType)
    {
        cullingLayerMaskArr_[(int)cullingType] &= ~showLayer;
        UpdateCullingMask();
    }

    public void CloseCullingMask(int closeLayer, ECameraCullingType cullingType)
    {
        cullingLayerMaskArr_[(int)cullingType] |= closeLayer;
        UpdateCullingMask();
    }

    public void UpdateCullingMask(bool force = false, ECameraCullingType cullingType = Default)
    {
        if (MainCamera is not { } camera || !camera)
            return;
        var hidden = 0;
        foreach (var mask in cullingLayerMaskArr_)
            hidden |= mask;
        camera.CullingMask = force ? ~cullingLayerMaskArr_[(int)cullingType]
            : ShowUnrealScene ? ZLayerUtils.LAYER_MASK_UI | ZLayerUtils.LAYER_MASK_UNREALSCENE
            : ShowUIOnly ? ZLayerUtils.LAYER_MASK_UI
            : ~hidden;
    }

    public void RefreshCameraCullingMask(bool isFullScreenShow, bool isUnrealSceneShow)
    {
        if (!IsInitialized)
            return;
        (ShowUIOnly, ShowUnrealScene) = (isFullScreenShow && !isUnrealSceneShow, isUnrealSceneShow);
        QualityGradeSetting.IsFullScreenUI = ShowUIOnly;
        UpdateCullingMask();
        GameContext.BackgroundLoadingHighPriority = ShowUIOnly || ShowUnrealScene;
    }
}
