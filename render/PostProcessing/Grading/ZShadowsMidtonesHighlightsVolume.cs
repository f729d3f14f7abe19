/*
 * Holds three tints and the brightness limits between them, which ZColorGradingRenderPass passes
 * on for a played scene.
 */
namespace Halvor.Rendering;

/// <summary>Tints dark, middle and bright tones apart.</summary>
public sealed class ZShadowsMidtonesHighlightsVolume : VolumeComponent, IVolumeComponent
{
    /// <summary>
    /// The fourth number stays 0, as Tone adds it to the other three.
    /// </summary>
    static readonly Vector4 neutral = new(1, 1, 1);

    public Vector4Parameter shadows = new(neutral), midtones = new(neutral), highlights = new(neutral);
    public MinFloatParameter shadowsStart = new(0, 0), shadowsEnd = new(0.3f, 0), highlightsStart = new(0.55f, 0), highlightsEnd = new(1, 0);

    public bool IsActive() => !shadows.Value.Equals(neutral) || !midtones.Value.Equals(neutral) || !highlights.Value.Equals(neutral);
}
