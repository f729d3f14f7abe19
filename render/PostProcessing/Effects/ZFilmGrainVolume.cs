/*
 * Holds the grain settings that ZUberRenderPass copies into its material.
 */
namespace Halvor.Rendering;

/// <summary>The grain of a film.</summary>
public sealed class ZFilmGrainVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    public TextureParameter filmGrainTex = new(null);
    public FilmGrainTypeParameter filmType = new(FilmGrainType.Thin1);
    public ClampedFloatParameter Intensity = new(0, 0, 1, true), Response = new(0, 0, 1, true);
    public Vector2Parameter Tiling = new(Vector2.One, true);
    public ColorParameter Color = new(VeltEngine.Color.White, hdr: true, alpha: false);

    /// <summary>
    /// The type Custom needs a texture of its own here; the built-in types take theirs from the
    /// renderer's list during setup.
    /// </summary>
    public bool IsActive() => Intensity.Value > 0 && (filmType.Value != FilmGrainType.Custom || filmGrainTex.Value);
}
