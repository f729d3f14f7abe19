/*
 * Keeps the scene's ambient light, sky and sun as static state, one set for the whole program.
 * Reset fills it with the starting values, first from the static constructor.
 */
namespace VeltEngine;

/// <summary>Light that belongs to the scene and not to an object in it.</summary>
public static class RenderSettings
{
    static RenderSettings() => Reset();

    /// <summary>
    /// A sun that does not run reads as null, yet stays stored and shows again once it runs.
    /// </summary>
    public static Light? Sun { get => field && field!.IsRunning ? field : null; set; }

    public static Color AmbientSky { get; set; }
    public static Color AmbientEquator { get; set; }
    public static Color AmbientGround { get; set; }
    public static Color SubtractiveShadow { get; set; }
    public static SphericalHarmonics Ambient { get; set; }
    public static float ReflectionIntensity { get; set; }
    public static Material? Sky { get; set; }

    internal static void Reset()
    {
        AmbientSky = new(0.212f, 0.227f, 0.259f);
        AmbientEquator = new(0.114f, 0.125f, 0.133f);
        AmbientGround = new(0.047f, 0.043f, 0.035f);
        SubtractiveShadow = new(0.42f, 0.478f, 0.627f);
        (Sun, Ambient, ReflectionIntensity, Sky) = (null, default, 1, null);
    }
}
