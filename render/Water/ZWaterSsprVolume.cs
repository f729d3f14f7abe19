namespace Halvor.Rendering;

/// <summary>How the water of a scene mirrors it.</summary>
public sealed class ZWaterSsprVolume : VolumeComponent, IVolumeComponent
{
    public ZReflectionModeParameter mode = new(ZReflectionMode.Off);
    public FloatParameter waterHeight = new(0, true);
    /// <summary>The scene's <see cref="Ocean"/> is drawn.</summary>
    public BoolParameter openOcean = new(true, true);
    public BoolParameter planarReflectionUseSceneSkyMat = new(false, true);
    public ZReflectionDownParameter planarReflectionDownScale = new(DownSample._1x1, true);
    public BoolParameter planarReflectionBlur = new(false, true);
    public ClampedFloatParameter planarReflectionBlurRadius = new(1.5f, 0, 5, true);

    public bool IsActive() => mode.Value == ZReflectionMode.PlanarReflection;
}
