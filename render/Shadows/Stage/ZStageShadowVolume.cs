namespace Halvor.Rendering;

/// <summary>How the shade of a scene is tinted near the camera and far away, and whether creatures shine along their edges.</summary>
public sealed class ZStageShadowVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Creature_Rim_Open = new(true, overridden: true);
    /// <summary>What is darker than this lies in the shade.</summary>
    public ClampedFloatParameter StageShadowThreshold = new(0, 0, 1, overridden: true);
    /// <summary>From here on the far colour holds alone.</summary>
    public FloatParameter StageShadowDistance = new(70, overridden: true);
    public Vector3Parameter StageShadowNearColorHSV = new(new(0.7f, 0.2f, 0.5f), overridden: true), StageShadowFarColorHSV = new(new(0.7f, 0.5f, 0.5f), overridden: true);
    public ColorParameter StageShadowNearColor = new(Color.Black, overridden: true), StageShadowFarColor = new(Color.Black, overridden: true);
    public ClampedFloatParameter StageShadowNearWeight = new(0.3f, 0, 1, overridden: true), StageShadowFarWeight = new(0.5f, 0, 1, overridden: true);
    public ClampedFloatParameter StageColorSaturation = new(1, 0, 2, overridden: true), StageColorContrast = new(1, 0, 2, overridden: true);
    public FloatParameter StageColorDistance = new(200, overridden: true);

    public bool IsActive() => IsStageActive() || IsRimActive();
    public bool IsStageActive() => StageShadowThreshold.Value > 0;
    public bool IsRimActive() => Creature_Rim_Open.Value;
}
