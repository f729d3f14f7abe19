/*
 * Holds the fog settings that profiles blend, for two passes that read them through FetchVolume.
 * ZPostFogPass takes the two height layers, the glow, the distance haze and the sky;
 * ZMobileDistanceFog.Tell takes the mobile values on behalf of both passes. Units differ between
 * the fields, because ZPostFogPass scales some of them before the upload.
 */
namespace Halvor.Rendering;

/// <summary>Fog that lies in the valleys, grows with the distance and glows towards the sun. Colours are in linear light.</summary>
public sealed class ZPostFogVolume : VolumeComponent, IVolumeComponent
{
    static readonly Color blue = new(0, 0.447f, 0.638f), glow = new(0.25f, 0.25f, 0.125f);

    /// <summary>
    /// Works the other way round from a usual switch: true turns the fog off.
    /// </summary>
    public BoolParameter closeFog = new(false, true);
    public ClampedFloatParameter fogDensity = new(0.0006f, 0, 0.2f, true), fogHeightFalloff = new(0.01f, 0.001f, 20, true);
    public FloatParameter fogHeight = new(300, true);
    /// <summary>
    /// With its default density of 0 the second layer adds nothing, whatever its falloff and
    /// height.
    /// </summary>
    public ClampedFloatParameter secFogDensity = new(0, 0, 0.2f, true), secFogHeightFalloff = new(0.2f, 0.001f, 2, true);
    /// <summary>
    /// An offset from fogHeight, not a height in the world; a negative value puts the second layer
    /// below the first.
    /// </summary>
    public FloatParameter secFogHeight = new(0, true);
    public ColorParameter fogInscatteringColor = new(blue, true, true, true);
    public ClampedFloatParameter fogMaxOpacity = new(1, 0, 1, true), fogStartDistance = new(0, 0, 5000, true), fogCutoffDistance = new(0, 0, 20_000_000, true);
    public ClampedFloatParameter fogDirectionalInscatteringExponent = new(4, 2, 64, true);
    public FloatParameter fogDirectionalInscatteringStartDistance = new(10_000, true);
    public ColorParameter fogDirectionalInscatteringColor = new(glow, true, true, true);
    /// <summary>
    /// fogDistanceDensity is used twice: among the distance parameters and as the alpha of the
    /// distance colour.
    /// </summary>
    public ClampedFloatParameter fogDistanceStart = new(100, 0, 5000, true), fogDistanceRange = new(200, 0, 5000, true), fogDistanceDensity = new(0.259f, 0, 1, true),
        fogDistanceGradient = new(0.19f, 0, 10, true), fogDistanceScreenGradient = new(0.5f, 0, 10, true);
    public ColorParameter fogDistanceInscatteringColor = new(glow, true, true, true);
    public ClampedFloatParameter skyboxFogVerticalExponent = new(0.001f, 0, 0.001f, true), skyboxFogDensity = new(1, 0, 1, true);
    // Of the haze that things take on themselves.
    public ColorParameter mobileDistanceFogColor = new(blue, true, true, true);
    public ClampedFloatParameter mobileDistanceFogStart = new(0, 0, 10_000, true), mobileDistanceExp = new(0, 0, 0.05f, true),
        mobileSkyFogDensity = new(0, 0, 1, true), mobileSkyFogExp = new(0, 0, 1, true);

    /// <summary>
    /// Looks at closeFog alone. Fog whose densities are all 0 still counts as active, and its pass
    /// still runs.
    /// </summary>
    public bool IsActive() => !closeFog.Value;
}
