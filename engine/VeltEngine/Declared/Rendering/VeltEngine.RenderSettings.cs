/*
 * Shared static scene lighting: sun, ambient colours, reflections and sky.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class RenderSettings
{
    /// <summary>
    /// May be null, as may Sky, so readers need a fallback.
    /// </summary>
    public static Light? Sun { get; set; }
    public static Color AmbientSky { get; set; }
    public static Color AmbientEquator { get; set; }
    public static Color AmbientGround { get; set; }
    public static Color SubtractiveShadow { get; set; }
    public static SphericalHarmonics Ambient { get; set; }
    public static float ReflectionIntensity { get; set; }
    public static Material? Sky { get; set; }
}
