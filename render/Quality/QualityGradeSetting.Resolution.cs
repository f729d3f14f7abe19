using Halvor.Rendering;

using Orvex.Core;

namespace Orvex.Utility.Quality;

public static partial class QualityGradeSetting
{
    const float MostWidth = 2560, MostHeight = 1440;
    const int SavePowerFrameRate = 20;

    static readonly int[] frameRates = [30, 45, 60, 90, 120];
    static readonly float[] renderScales = [0.5f, 0.75f, 1, 1.25f, 1.5f];
    static readonly (float Width, float Height)[] resolutions = [(856, 480), (996, 560), (1136, 640), (1280, 720), (1424, 800), (1564, 880), (1704, 960), (1920, 1080)];

    static readonly (float Width, float Height)[] mobileScreens = [(1280, 720), (1496, 840), (1704, 960), (1920, 1080)];

    static bool isSavePowerMode_, isLimitWorkerCount_;
    static (int Width, int Height) screen_;

    public static EFrameRate FrameRate
    {
        get => curQualityData_.frameRate;
        set
        {
            if (Change(ref curQualityData_.frameRate, value))
                Applied(() => applyFrameRate(value));
        }
    }

    public static bool EnableVSync { get => curQualityData_.enableVSync; set { if (Change(ref curQualityData_.enableVSync, value)) saveQualityData(); } }

    /// <summary>Few frames while the player is away. It is not stored.</summary>
    public static bool IsSavePowerMode
    {
        get => isSavePowerMode_;
        set
        {
            if (!Change(ref isSavePowerMode_, value))
                return;
            if (value)
                Application.TargetFrameRate = SavePowerFrameRate;
            else
                ApplyCurrentFrameRate();
        }
    }

    /// <summary>Of phones; the other of the two gives way.</summary>
    public static EResolution ResolutionHeight
    {
        get => curQualityData_.resolutionHeight;
        set
        {
            if (currentPlatform_ == EQualityPlatform.Standalone || !Change(ref curQualityData_.resolutionHeight, value))
                return;
            curQualityData_.renderScale = ERenderScale.ENone;
            Applied(() => ApplyResolution(value));
        }
    }

    public static ERenderScale RenderScale
    {
        get => curQualityData_.renderScale;
        set
        {
            if (currentPlatform_ != EQualityPlatform.Standalone || !Change(ref curQualityData_.renderScale, value))
                return;
            curQualityData_.resolutionHeight = EResolution.ENone;
            Applied(() => applyRenderScale(value));
        }
    }

    /// <summary>A screen hides the world, which then is not drawn.</summary>
    public static bool IsFullScreenUI
    {
        get;
        set
        {
            if (field && !value)
                ClearAAHistory();
            field = value;
            ZScriptableRenderer.Instance?.IsFullScreenUI = value;
        }
    }

    /// <summary>A stage of its own hides the world.</summary>
    public static bool UseExtendRenderScale
    {
        get;
        set
        {
            field = value;
            if (ZScriptableRenderer.Instance is { } renderer)
                (renderer.IsExtendRenderScale, renderer.ExtendRenderScale) = (value, curQualityData_.extendScale);
        }
    }

    public static bool IsSupportDLSS => DLSSRenderPass.IsSupported();

    public static EUpScaleGrade UpScaleGrade
    {
        get => curQualityData_.enableUpScale;
        set
        {
            if (Change(ref curQualityData_.enableUpScale, value))
                Applied(() =>
                {
                    applySwitches();
                    ResetResolution();
                });
        }
    }

    /// <summary>Something is other than before from one frame to the next: the old must not shine through.</summary>
    public static void ClearAAHistory()
    {
        if (ZFSR3RenderPass.IsRuntimeActive)
            ZFSR3RenderPass.Instance!.SetClear();
        if (ZTaaRenderPass.IsRuntimeActive)
            ZTaaRenderPass.Instance!.SetClear();
    }

    /// <summary>How large a stage of its own is drawn while it hides the world.</summary>
    public static float ExtendScale
    {
        get => curQualityData_.extendScale;
        set
        {
            if (Mathf.Approximately(curQualityData_.extendScale, value))
                return;
            curQualityData_.extendScale = value;
            ZScriptableRenderer.Instance?.ExtendRenderScale = value;
            saveQualityData();
        }
    }

    /// <summary>Fewer threads for who wants few frames. It is not stored.</summary>
    public static bool IsLimitWorkerCount
    {
        get => isLimitWorkerCount_;
        set
        {
            if (Change(ref isLimitWorkerCount_, value))
                ApplyCurrentFrameRate();
        }
    }

    /// <summary>Fills the display with as many pixels as suit the device, whatever grade the player chose.</summary>
    public static void ResetMobileResolution()
    {
        if ((uint)defaultGrade_ < (uint)mobileScreens.Length)
            QualityListeners.FillDisplay?.Invoke(mobileScreens[(int)defaultGrade_].Width, mobileScreens[(int)defaultGrade_].Height);
    }

    public static void ApplyCurrentFrameRate() => applyFrameRate(curQualityData_.frameRate);

    /// <summary>After the window changed its size.</summary>
    public static void ResetResolution()
    {
        if (curQualityData_.resolutionHeight == EResolution.ENone)
            applyRenderScale(curQualityData_.renderScale);
        else
            ApplyResolution(curQualityData_.resolutionHeight);
    }

    /// <summary>Once a frame: the inner picture stays as large as its level says when the window changes.</summary>
    internal static void FollowScreen()
    {
        if (curGrade_ == EQualityGrade.EUnknown || screen_ == (Screen.Width, Screen.Height))
            return;
        screen_ = (Screen.Width, Screen.Height);
        ResetResolution();
    }

    public static void ApplyResolution(EResolution r)
    {
        if (r != EResolution.ENone && RenderPipelineAsset.Current is ZRenderPipelineAsset asset)
            asset.renderScale = ScaleOf(r, Screen.Width, Screen.Height);
    }

    /// <summary>The inner picture covers the size of the level both ways.</summary>
    internal static float ScaleOf(EResolution r, float width, float height) =>
        (uint)r < (uint)resolutions.Length ? MathF.Min(MathF.Max(resolutions[(int)r].Height / height, resolutions[(int)r].Width / width), 1) : 1;

    /// <summary>Without something that makes the picture sharp again only the largest size counts.</summary>
    internal static float ScaleOf(ERenderScale r, bool hasUpscaler, float width, float height) =>
        (hasUpscaler && (uint)r < (uint)renderScales.Length ? renderScales[(int)r] : 1) * MathF.Min(MathF.Min(MostWidth / width, MostHeight / height), 1);

    static void applyRenderScale(ERenderScale r)
    {
        if (RenderPipelineAsset.Current is ZRenderPipelineAsset asset)
            asset.renderScale = ScaleOf(r, curQualityData_.enableUpScale != EUpScaleGrade.ENone, Screen.Width, Screen.Height);
    }

    static void applyFrameRate(EFrameRate rate)
    {
        Jobs.MostWorkers = isLimitWorkerCount_ ? rate switch { EFrameRate.E30 => 2, EFrameRate.E45 => 3, _ => 4 } : int.MaxValue;
        GameContext.FrameRate = (uint)rate < (uint)frameRates.Length ? frameRates[(int)rate] : -1;
        if (isSavePowerMode_)
            Application.TargetFrameRate = SavePowerFrameRate;
    }

    static bool Change<T>(ref T present, T value) where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(present, value))
            return false;
        present = value;
        return true;
    }

    static void Applied(Action apply)
    {
        apply();
        saveQualityData();
    }
}
