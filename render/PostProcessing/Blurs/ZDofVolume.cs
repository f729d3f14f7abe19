/*
 * Carries the settings from which ZDofRenderPass takes its focus, strength and radius. The blur
 * type decides which of them count.
 */
namespace Halvor.Rendering;

/// <summary>Only what lies as far as the focus is sharp.</summary>
public sealed class ZDofVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    public BlurTypeParameter blurType = new(BlurType.DepthBlur, true);
    public ClampedFloatParameter blurIntensity = new(0, 0, 2, true), blurRadius = new(0, 0, 5, true);
    public FloatParameter focus = new(10, true);
    public ClampedFloatParameter aperture = new(0.5f, 0, 2, true);
    public Vector3Parameter focusTargetPos = new(default, true);
    public FloatParameter FarStart = new(0, true), FarEnd = new(30, true);
    public MinFloatParameter FocusDistance = new(10, 0.1f, true);
    /// <summary>
    /// Aperture is an F-number that weakens the Bokeh types as it grows, and is not the same
    /// setting as the lower-case aperture.
    /// </summary>
    public ClampedFloatParameter FocalLength = new(50, 1, 300, true), Aperture = new(5.6f, 1, 32, true), BlendContrast = new(1.5f, 0.5f, 3, true), NearBlend = new(1, 0, 1, true),
        FarBlend = new(1, 0, 1, true), BladeCount = new(5, 3, 9, true), BladeCurvature = new(1, 0, 1, true), BladeRotation = new(0, -180, 180, true);
    public BoolParameter IsCutScene = new(false, true);

    /// <summary>
    /// Asks only whether Enabled is overridden, not its value; the pass also wants blurIntensity
    /// above 0.
    /// </summary>
    public bool IsActive() => Enabled.Overridden;
}
