namespace VeltEngine;

/// <summary>A light as it was when a camera's view was culled.</summary>
public readonly struct VisibleLight
{
    readonly Color color;
    readonly float intensity;

    public VisibleLight(Light light)
    {
        Light = light;
        Type = light.Type;
        (color, intensity) = (light.Color, light.Intensity);
        LocalToWorld = light.Transform.LocalToWorld;
        (Range, SpotAngle) = (light.Range, light.SpotAngle);
    }

    public Light? Light { get; }
    public LightType Type { get; }
    /// <summary>Linear, with the intensity in it.</summary>
    public Color FinalColor => color.Linear * intensity;
    public Matrix4x4 LocalToWorld { get; }
    public float Range { get; }
    public float SpotAngle { get; }

    public Vector3 Position => LocalToWorld.GetColumn(3);
    /// <summary>Where it shines to.</summary>
    public Vector3 Forward => ((Vector3)LocalToWorld.GetColumn(2)).Normalized;
}
