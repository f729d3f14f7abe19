namespace Halvor.Rendering;

/// <summary>Shafts of shade that run away from the sun, for played scenes. They show only where a volume speaks of <see cref="Enabled"/>.</summary>
public sealed class ZLightScatterVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    public ClampedIntParameter numberOfSamples = new(64, 4, 256);
    public MinFloatParameter fogDensity = new(18, 0);
    /// <summary>How far shafts reach, as a share of the picture.</summary>
    public ClampedFloatParameter maxRayDistance = new(0.4f, 0.01f, 1);
    public ClampedFloatParameter scatter = new(0.5f, 0, 2), minShadow = new(0.75f, 0, 1), shadowIntensity = new(0.5f, 0, 1), blurOffset = new(5, 0, 10),
        NearDepthBias = new(0, 0, 1), FarDepthBias = new(0.5f, 0, 1);
    public ColorParameter ShadowColor = new(Color.Black);
    public ClampedIntParameter downSample = new(2, 1, 4);
    public BoolParameter StartCutScene = new(false);
    /// <summary>Only what stands near throws shafts.</summary>
    public BoolParameter OnlyRole = new(false);
    public BoolParameter UseCustomDirection = new(false);
    public ClampedFloatParameter Angle = new(0, 0, 1);
    public Vector3Parameter CustomLightDirection = new(Vector3.Up);
    public ClampedFloatParameter Transition = new(0, 0, 1);

    public bool IsActive() => Enabled.Overridden && StartCutScene.Value;
}
