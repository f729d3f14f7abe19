namespace VeltEngine;

/// <summary>Choices of the quality settings. Those that the layer has no use for are kept and answered.</summary>
public static class RenderQuality
{
    static int vSyncCount;

    /// <summary>Display refreshes that a frame waits for; 0 shows it at once.</summary>
    public static int VSyncCount
    {
        get => vSyncCount;
        set
        {
            vSyncCount = value;
            if (MainWindow.IsOpen)
                MainWindow.SetVSync(value);
        }
    }

    /// <summary>Seconds that a picture stands at least: frames that come sooner draw none. For loading, which takes many frames.</summary>
    public static float LeastPictureTime { get; set; }

    public static int MaxMipReduction { get; set; }
    public static int UploadBufferSize { get; set; } = 16;
    public static int UploadTimeSliceMs { get; set; } = 2;
    public static float LodBias { get; set; } = 1;
    public static float MipBudgetMb { get; set; } = 512;
    public static bool MipStreaming { get; set; }
    public static bool MipStreamingAllCameras { get; set; }
    public static bool LinearLightIntensity { get; set; }
    public static bool ShaderBatching { get; set; }
    public static AnisotropicMode Anisotropic { get; set; } = AnisotropicMode.PerTexture;
    public static ShadowMaskMode ShadowMask { get; set; }
}
