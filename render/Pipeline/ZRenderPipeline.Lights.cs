namespace Halvor.Rendering;

public sealed partial class ZRenderPipeline
{
    /// <summary>Beyond this share of its range a light fades to nothing.</summary>
    const float FadeStart = 0.8f;

    public static readonly Vector4 k_DefaultLightPosition = new(0, 0, 1), k_DefaultLightColor = new(0, 0, 0, 1), k_DefaultLightAttenuation = new(0, 1, 0, 1),
        k_DefaultLightSpotDirection = new(0, 0, 1), k_DefaultLightsProbeChannel = default;

    public static int maxVisibleAdditionalLights => 32;
    public static int maxPerObjectLights => 8;

    /// <summary>A light as shaders take it; that of a negative index is dark.</summary>
    public static void InitializeLightConstants_Common(IReadOnlyList<VisibleLight> lights, int lightIndex,
        out Vector4 position, out Vector4 color, out Vector4 attenuation, out Vector4 spotDir, out Vector4 occlusionProbeChannel)
    {
        (position, color, attenuation, spotDir, occlusionProbeChannel) =
            (k_DefaultLightPosition, k_DefaultLightColor, k_DefaultLightAttenuation, k_DefaultLightSpotDirection, k_DefaultLightsProbeChannel);
        if (lightIndex < 0)
            return;
        var light = lights[lightIndex];
        position = light.Type == VeltEngine.LightType.Directional ? (Vector4)(light.Forward * -1) : light.LocalToWorld.GetColumn(3);
        color = light.FinalColor;
        if (light.Light is { } source)
            GetLightAttenuationAndSpotDirection(light.Type, light.Range, light.LocalToWorld, light.SpotAngle, source.InnerSpotAngle, out attenuation, out spotDir);
    }

    /// <summary>
    /// Distance: x and y, so that 1 / d² fades out between 80 % and the whole of the range. Cone: z and w, to be multiplied with and added to the cosine.
    /// </summary>
    public static void GetLightAttenuationAndSpotDirection(VeltEngine.LightType type, float range, in Matrix4x4 localToWorld, float spotAngle, float? innerSpotAngle, out Vector4 attenuation, out Vector4 spotDir)
    {
        (attenuation, spotDir) = (k_DefaultLightAttenuation, k_DefaultLightSpotDirection);
        if (type == VeltEngine.LightType.Directional)
            return;
        attenuation = DistanceAttenuation(range);
        if (type != VeltEngine.LightType.Spot)
            return;
        spotDir = ((Vector3)localToWorld.GetColumn(2)).Normalized * -1;
        var outer = MathF.Cos(spotAngle * Mathf.Deg2Rad * 0.5f);
        var inner = MathF.Cos(innerSpotAngle is { } angle ? angle * Mathf.Deg2Rad * 0.5f : MathF.Atan(MathF.Tan(spotAngle * 0.5f * Mathf.Deg2Rad) * 46 / 64));
        var slope = 1 / MathF.Max(inner - outer, 0.001f);
        (attenuation.Z, attenuation.W) = (slope, -outer * slope);
    }

    /// <summary>The second number is the same for every range, also for none at all.</summary>
    internal static Vector4 DistanceAttenuation(float range) => new(1 / MathF.Max(range * range, 0.0001f), 1 / (1 - FadeStart * FadeStart), 0, 1);
}
