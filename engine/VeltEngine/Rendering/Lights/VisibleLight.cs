namespace VeltEngine;

/// <summary>A light that shines into a camera's view. Culling finds it; pictures are drawn at once after that, so it tells of the light as it is.</summary>
public readonly struct VisibleLight(Light light)
{
    public Light? Light { get; } = light;
    public LightType Type => Light?.Type ?? default;
    /// <summary>Linear, with the intensity in it.</summary>
    public Color FinalColor => Light is { } light ? light.Color.Linear * light.Intensity : default;
    public Matrix4x4 LocalToWorld => Light?.Transform.LocalToWorld ?? default;
    public float Range => Light?.Range ?? 0;
    public float SpotAngle => Light?.SpotAngle ?? 0;

    public Vector3 Position => Light?.Transform.Position ?? default;
    /// <summary>Where it shines to.</summary>
    public Vector3 Forward => Light?.Transform.Forward ?? default;
}
