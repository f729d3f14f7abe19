/*
 * Replaces the ambient light with one colour and strength, in the environment volume and in shader
 * globals alike. SetEnvColor and ClearEnvColor store or drop the wanted light, and Apply decides
 * from it and IsAway whether it holds now. Being away only suspends the light: it is kept and
 * returns once IsAway is false.
 */
namespace Halvor.Rendering;

/// <summary>Puts the light of a home in place of the sky's.</summary>
public static class SetEnvironmentColor
{
    static readonly int ambient = Shader.PropertyId("qjx_VolumeAmbientColor"), isGlobal = Shader.PropertyId("UseGlobalAmbientColor"), planes = Shader.PropertyId("qjx_VolumeCullingPlanes");

    static (Color Color, float Intensity)? light;

    /// <summary>What is seen stands elsewhere.</summary>
    public static bool IsAway
    {
        get;
        set
        {
            field = value;
            // With no light held the override is off already, so nothing needs to be sent.
            if (light != null)
                Apply();
        }
    }

    public static ZFarshoreEnvVolume? GetEnvVolume() => Volumes.Stack.Get<ZFarshoreEnvVolume>();

    public static void SetEnvColor(Color color, float intensity)
    {
        light = (color, intensity);
        Apply();
    }

    public static void ClearEnvColor()
    {
        light = null;
        Apply();
    }

    static void Apply()
    {
        if (IsAway || light is not var (color, intensity))
        {
            Set(0, Color.Black, 1);
            Shader.SetGlobalVector(ambient, default);
            Shader.SetGlobalInt(isGlobal, 0);
            return;
        }
        Set(1, color, intensity);
        Shader.SetGlobalVector(ambient, new Vector4(color.R, color.G, color.B, intensity));
        Shader.SetGlobalInt(isGlobal, 1);
        // Six zero vectors replace the planes; switching off leaves them as they are.
        Shader.SetGlobalVectors(planes, new Vector4[6]);
    }

    static void Set(float strength, Color color, float intensity)
    {
        // Without this volume in the stack only the shader globals change.
        if (GetEnvVolume() is { } volume)
            (volume.Intensity.Value, volume.AmbientColor.Value, volume.AmbientIntensity.Value) = (strength, color, intensity);
    }
}
