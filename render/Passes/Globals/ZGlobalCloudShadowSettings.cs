/*
 * Holds the values that ZGlobalParamsPass.UpdateCloudShadowParams packs for the shaders; a change
 * has no effect there until that method runs again.
 */
namespace Halvor.Rendering;

/// <summary>Shadows of clouds that wander over the land.</summary>
[Serializable]
public sealed class ZGlobalCloudShadowSettings
{
    public bool enableCloudShadow = true;
    public Texture2D? cloudShadowTex;
    public float speedX = 1, speedY = 1, scale = 200, intensity = 10, cloudContrast = 7, cloudBottomUp = 0.2f, blendContrast = 15, blendDistance = 300,
        noiseStrength = 0.01f, noiseSpeedX = -1, noiseSpeedY = -1, noiseScale = 20;
}
