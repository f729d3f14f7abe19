/*
 * Keeps what shaders need of one lamp and records the draw of its light in the air.
 * UpdateLightInfos runs when the component is enabled and stores colour, range and cone values in
 * fields; DrawVolumeLight, which VolumeLightRenderingPass calls for lamps that are switched on,
 * sends them as global values just before the mesh. What the lamp becomes while enabled reaches
 * the stored values only when it is enabled again, whereas range and angle are read afresh for the
 * tests in the draw.
 */
namespace Halvor.Rendering;

public sealed partial class VolumeLightObject
{
    const string SpotKeyword = "_RENDERING_SPOT_LIGHT", ShadowKeyword = "_VOLUME_LIGHT_SHADOWS";
    /// <summary>The cone is a little wider than its light, so that one is inside before it is drawn from inside.</summary>
    const float InsideCone = 0.51f;
    const int Inside = 0, Outside = 1;

    static readonly int color = Shader.PropertyId("_VolumeLightColor"), attenuation = Shader.PropertyId("_VolumeLightAttenuation"), spotDirection = Shader.PropertyId("_VolumeLightSpotDir"),
        direction = Shader.PropertyId("_VolumeLightDirection"), spotAngle = Shader.PropertyId("_VolumeLightSpotAngleData"), spotInfos = Shader.PropertyId("_VolumeLightSpotInfos"),
        worldToShadows = Shader.PropertyId("_VolumeAdditionalLightsWorldToShadows"), shadowmap = Shader.PropertyId("_VolumeAdditionalLightsShadowmapTexture");
    /// <summary>The cone's mesh points up.</summary>
    static readonly Matrix4x4 alongLight = Matrix4x4.Trs(default, Quaternion.Euler(-90, 0, 0), Vector3.One);

    Vector4 v4Colors_, v4Attenuation_, v4SpotDir_, v4Direction_, v4SpotAngleData_;

    /// <summary>What shaders need of the lamp, as it is when it is switched on.</summary>
    void UpdateLightInfos()
    {
        if (lightComponent_ is not { } light)
            return;
        var shine = light.Color.Linear * light.Intensity;
        v4Colors_ = new Vector4(shine.R, shine.G, shine.B, light.Range);
        if (light.Type != VeltEngine.LightType.Spot)
            return;
        ZRenderPipeline.GetLightAttenuationAndSpotDirection(light.Type, light.Range, light.Transform.LocalToWorld, light.SpotAngle, light.InnerSpotAngle, out v4Attenuation_, out v4SpotDir_);
        var place = light.Transform.Position;
        v4Direction_ = new Vector4(place.X, place.Y, place.Z, (int)light.Type);
        // Half the full angle, as both sides of the cone are measured from its axis: 60 degrees
        // give a cosine of 0.866 and a sine of 0.5.
        var (sine, cosine) = MathF.SinCos(light.SpotAngle * 0.5f * Mathf.Deg2Rad);
        v4SpotAngleData_ = new Vector4(cosine, sine);
    }

    public void DrawVolumeLight(CommandList cmd, Camera camera)
    {
        if (lightComponent_ is not { Type: VeltEngine.LightType.Point or VeltEngine.LightType.Spot } light || mesh_ is null || material_ is null)
            return;
        var (isSpot, range) = (light.Type == VeltEngine.LightType.Spot, light.Range);
        var toCamera = camera.Transform.Position - Transform.Position;
        var far = toCamera.Length;
        // With a range of 10 and the default MaxDistance of 32, nothing is drawn beyond 42 metres,
        // and inCamera_ keeps its last value.
        if (far > MaxDistance + range)
            return;
        // For a spot, the camera's distance along the axis is compared with its whole distance
        // times the cosine, which spares a division and an arccosine. At 60 degrees the limit is
        // 30.6 from the axis, so a camera 10 metres away must be more than 8.6 along it, and also
        // less than the range.
        inCamera_ = isSpot ? Vector3.Dot(toCamera, light.Transform.Forward) is var along && along < range && along > far * MathF.Cos(InsideCone * light.SpotAngle * Mathf.Deg2Rad) : far < 2 * range;

        // LookAround sets up all sides in one go, so the first stands for the rest. Until then the
        // lamp is drawn without shadows and with strength 0.
        Texture? shadows = IsBakeLight ? BakeShadowMap : SetupSuccess[0] ? ShadowMaps : null;
        var strength = shadows is null ? 0 : ShadowStrength;
        // Written for off as well as on, because the keyword would otherwise carry over from the
        // lamp drawn before.
        cmd.SetKeyword(ShadowKeyword, shadows is not null);
        if (shadows is not null)
        {
            cmd.SetGlobalTexture(shadowmap, shadows);
            cmd.SetGlobalMatrices(worldToShadows, IsBakeLight ? BakeShadowTransform : ShadowTransform);
        }
        cmd.SetGlobalVector(color, v4Colors_);
        cmd.SetKeyword(SpotKeyword, isSpot);
        if (isSpot)
        {
            cmd.SetGlobalVector(attenuation, v4Attenuation_);
            cmd.SetGlobalVector(spotDirection, v4SpotDir_);
            cmd.SetGlobalVector(direction, v4Direction_);
            cmd.SetGlobalVector(spotAngle, v4SpotAngleData_);
            cmd.SetGlobalVector(spotInfos, new Vector4(range, light.SpotAngle * 0.5f, MaxDistance + range, strength));
        }
        else
            cmd.SetGlobalVector(attenuation, new Vector4(MaxDistance + range, strength, FalloffExponent));
        cmd.DrawMesh(mesh_, isSpot ? Transform.LocalToWorld * alongLight : Transform.LocalToWorld, material_, 0, inCamera_ ? Inside : Outside);
    }
}
