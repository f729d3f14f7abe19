/*
 * Holds the settings of an enlarger that refuses to start: OnInitialize, OnConfigure and
 * IsSupported all answer false. ZXeSSCameraMatrixPass still reads ScaleFactor from the instance to
 * choose how many jitter places it uses.
 */
namespace Halvor.Rendering;

/// <summary>The place of another vendor's enlarger. It never runs either.</summary>
public sealed class ZXeSSRenderPass : ZScriptableRendererPassSingleton<ZXeSSRenderPass>
{
    public float ScaleFactor { get; set; } = 0.75f;
    public IntelQuality Quality { get; set; }
    public XeSSInitFlags flags { get; set; }
    public float sharpness { get; set; } = 0.5f;

    /// <summary>
    /// A factor above 1 reads as inactive, whatever was set.
    /// </summary>
    public override bool runtimeActive { get => base.runtimeActive && ScaleFactor <= 1; set => base.runtimeActive = value; }

    public override bool OnInitialize() => false;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => false;

    public static bool IsSupported(out XeSSResult result)
    {
        result = XeSSResult.XESS_RESULT_ERROR_UNSUPPORTED;
        return false;
    }
}
