namespace VeltEngine;

/// <summary>Light that belongs to the scene and not to an object in it.</summary>
public static class RenderSettings
{
    public static Light? Sun { get => field && field!.IsRunning ? field : null; set; }

    public static Color AmbientSky { get; set; } = new(0.212f, 0.227f, 0.259f);
    public static Color AmbientEquator { get; set; } = new(0.114f, 0.125f, 0.133f);
    public static Color AmbientGround { get; set; } = new(0.047f, 0.043f, 0.035f);
    public static Color SubtractiveShadow { get; set; } = new(0.42f, 0.478f, 0.627f);
    public static SphericalHarmonics Ambient { get; set; }
    public static float ReflectionIntensity { get; set; } = 1;
    public static Material? Sky { get; set; }
}
