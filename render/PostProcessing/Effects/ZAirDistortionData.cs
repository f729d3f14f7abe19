/*
 * Holds one authored shimmer of the air, which ZUberRenderPass looks up by the number of the
 * volume's WarpType and copies into its material.
 */
namespace Halvor.Rendering;

/// <summary>One way in which the air can shimmer.</summary>
public sealed class ZAirDistortionData : DataAsset
{
    public string dataName = "";
    public AirBlendMode airBlendMode_;
    public bool useTexPolar;
    public Texture2D? noiseTexture;
    public Vector2 nosiTextureTilling = Vector2.One, nosiTextureOffset;
    /// <summary>
    /// The volume's strength multiplies the intensity, and its AnimationTime multiplies the speeds.
    /// </summary>
    public float warpIntensity = 1, WarpSpeedU, WarpSpeedV;
    public bool useMask, useMaskPolar;
    public Texture2D? maskTexture;
    public Vector2 maskTextureTilling = Vector2.One, maskTextureOffset;
    public float maskSpeedU, maskSpeedV;
    public bool keepProportion;
}
