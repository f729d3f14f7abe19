namespace Halvor.Rendering;

/// <summary>How the water of a scene mirrors it.</summary>
public sealed class ZWaterSsprVolume : VolumeComponent, IVolumeComponent
{
    public ZReflectionModeParameter mode = new(ZReflectionMode.Off);
    /// <summary>A sky of its own in place of the scene's.</summary>
    public MeshParameter mesh = new(null, true);
    public MaterialParameter skyMat = new(null, true);
    /// <summary>For what is taken from the picture, which fades between two shares of its height, from above.</summary>
    public ClampedFloatParameter blurRadius = new(2.5f, 0, 10, true), startIndex = new(0, 0, 1, true), finalIndex = new(0.3f, 0, 1, true);
    public FloatParameter waterHeight = new(0, true);
    /// <summary>The scene's <see cref="Ocean"/> is drawn.</summary>
    public BoolParameter openOcean = new(true, true);
    public BoolParameter planarReflectionUseSceneSkyMat = new(false, true);
    public ZReflectionDownParameter planarReflectionDownScale = new(DownSample._1x1, true);
    public BoolParameter planarReflectionBlur = new(false, true);
    public ClampedFloatParameter planarReflectionBlurRadius = new(1.5f, 0, 5, true);
    /// <summary>The mirrored picture tells where nothing stands in it, and cannot be brighter than white.</summary>
    public BoolParameter generateAlpha = new(false, true);

    public bool IsActive() => mode.Value == ZReflectionMode.PlanarReflection;
}
