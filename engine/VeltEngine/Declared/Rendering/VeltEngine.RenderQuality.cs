/*
 * Global quality knobs for sync, level of detail, mip streaming, lighting and shadows. They are
 * static, so a change reaches all readers at once.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class RenderQuality
{
    public static int VSyncCount { get; set; }
    public static int MaxMipReduction { get; set; }
    public static int UploadBufferSize { get; set; }
    public static int UploadTimeSliceMs { get; set; }
    /// <summary>
    /// No initializer, so this reads 0 until something assigns it.
    /// </summary>
    public static float LodBias { get; set; }
    public static float MipBudgetMb { get; set; }
    public static bool MipStreaming { get; set; }
    public static bool MipStreamingAllCameras { get; set; }
    public static bool LinearLightIntensity { get; set; }
    public static bool ShaderBatching { get; set; }
    public static AnisotropicMode Anisotropic { get; set; }
    public static ShadowMaskMode ShadowMask { get; set; }
}
