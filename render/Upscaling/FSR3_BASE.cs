/*
 * Holds upscaler settings and a small life cycle for derived classes to build on. Initialize
 * checks the device and calls InitializeFSR once, until DisableFSR clears the flag when the
 * component is disabled or destroyed. The mipmap methods write m_mipMapBias, which stays 0 until a
 * derived class sets it, to the textures themselves, so the effect isn't limited to this camera.
 */
using FidelityFX;

namespace Halvor.Rendering;

/// <summary>Settings of an upscaler beside a camera, for scenes that bring them. The pipeline's own pass has its own.</summary>
public class FSR3_BASE : VeltBehaviour
{
    public static float FSRScaleFactor { get; set; }

    public float antiGhosting;
    public bool sharpening = true;
    public float sharpness = 0.5f;
    public bool enableF16, enableAutoExposure = true, generateReactiveMask = true, generateTCMask;
    public float autoReactiveScale = 0.9f, autoReactiveThreshold = 0.05f, autoReactiveBinaryValue = 0.5f, autoTcThreshold = 0.05f, autoTcScale = 1, autoTcReactiveScale = 5, autoTcReactiveMax = 0.9f;
    public Fsr3.GenerateReactiveFlags reactiveFlags = Fsr3.GenerateReactiveFlags.ApplyTonemap | Fsr3.GenerateReactiveFlags.ApplyThreshold | Fsr3.GenerateReactiveFlags.UseComponentsMax;
    public float mipmapBiasOverride = 1;
    public bool autoTextureUpdate = true;
    public float mipMapUpdateFrequency = 2, m_scaleFactor = 1.5f;

    protected bool m_fsrInitialized, m_resetCamera;
    protected Camera? m_mainCamera;
    protected float m_mipMapTimer = float.MaxValue, m_mipMapBias, m_prevMipMapBias;
    protected Texture[]? m_allTextures;

    public virtual void Initialize()
    {
        // Asked before the early return, so enableF16 is renewed on each call, even when nothing
        // is left to set up.
        var isSupported = OnIsSupported();
        m_mipMapTimer = float.MaxValue;
        if (m_fsrInitialized || !Application.IsPlaying)
            return;
        if (!isSupported)
        {
            ZDebug.LogWarning("FSR 3 is not supported");
            Enabled = false;
            return;
        }
        InitializeFSR();
        // Comes last, so that a throw in InitializeFSR leaves the way open for another try.
        m_fsrInitialized = true;
    }

    protected virtual void InitializeFSR() => m_mainCamera = GetComponent<Camera>();

    /// <summary>
    /// Runs from both OnDisable and OnDestroy, so an override has to bear a second call.
    /// </summary>
    protected virtual void DisableFSR() => m_fsrInitialized = false;

    /// <summary>
    /// More than a question: it overwrites enableF16 with what the device can render to, while the
    /// answer rests on compute support alone.
    /// </summary>
    public bool OnIsSupported()
    {
        enableF16 = GraphicsDevice.Supports(GraphicsFormat.R16_SFloat, FormatUsage.Render);
        return GraphicsDevice.SupportsCompute;
    }

    public void OnSetAdaptiveQuality(float value) => m_scaleFactor = value;

    public void OnResetCamera() => m_resetCamera = true;

    public void OnMipmapSingleTexture(Texture texture)
    {
        ArgumentNullException.ThrowIfNull(texture);
        texture.MipBias = m_mipMapBias;
    }

    public void OnMipMapAllTextures()
    {
        m_allTextures = [.. Texture.Loaded];
        foreach (var texture in m_allTextures)
            texture.MipBias = m_mipMapBias;
    }

    public void OnResetAllMipMaps()
    {
        m_prevMipMapBias = -1;
        // Goes through the loaded textures afresh rather than m_allTextures, so those that were
        // loaded or biased singly since then are reset too.
        foreach (var texture in Texture.Loaded)
            texture.MipBias = 0;
        m_allTextures = null;
    }

    protected override void OnDisable() => DisableFSR();

    protected override void OnDestroy() => DisableFSR();
}
