using System.Runtime.InteropServices;

namespace Halvor.Rendering;

/// <summary>Knows all lamps of the present scenes, and chooses for each camera those that matter.</summary>
public sealed class MultiLightManager
{
    internal const int MostLights = 64, FewestLights = 4;

    static readonly int areaTexture = Shader.PropertyId("g_lightAreaTex"), areaPosition = Shader.PropertyId("g_lightAreaPos"), areaSize = Shader.PropertyId("g_lightAreaSize"),
        lightCount = Shader.PropertyId("g_MultiLightCount"), colors = Shader.PropertyId("g_AddLightColorsMobile"), directions = Shader.PropertyId("g_AddLightDirectionsMobile"),
        attenuations = Shader.PropertyId("g_AddLightAttenuationsMobile"), spotDirections = Shader.PropertyId("g_AddLightSpotDirsMobile"),
        shadowInfo = Shader.PropertyId("g_AddLightShadowInfo");

    readonly List<MultiLight> lights = [];
    readonly List<ChosenLight> chosen = [];
    readonly Vector4[] v4Colors_ = new Vector4[MostLights], v4Direction_ = new Vector4[MostLights], v4Attenuation_ = new Vector4[MostLights], v4SpotDir_ = new Vector4[MostLights],
        v4ShadowInfo_ = new Vector4[MostLights];
    readonly List<Light> additionalLightList_ = [];
    readonly LightAreaTex lightAreaTex_ = new();
    bool takesOver;

    public static MultiLightManager Instance { get; } = new();

    /// <summary>Metres along one side of the ground round the camera on which lamps shine.</summary>
    public float SceneSize { get; set; } = 400;
    /// <summary>Only few, and of these only those that are meant for it.</summary>
    public bool UseGridLow { get; set; }
    public MultiLightLayer CurLightLayer { get; set; } = MultiLightLayer.CommonScene;

    /// <summary>Those that cast shadows at present; at most as many as the <see cref="ShadowAdditionalPass"/> has maps.</summary>
    internal List<Light> AdditionalShadowLights => additionalLightList_;

    public void AddLight(MultiLight light)
    {
        if (light.Light is not { } lamp || lights.Contains(light))
            return;
        lights.Add(light);
        lamp.Enabled = !takesOver || light.IsCastShadow;
    }

    public void RemoveLight(MultiLight light)
    {
        if (lights.Remove(light) && light.Light is { } lamp && lamp)
            lamp.Enabled = true;
    }

    /// <summary>The engine leaves the lamps alone from now on, or gets them back.</summary>
    internal void TakeOver(bool on)
    {
        takesOver = on;
        foreach (var light in lights)
            if (light.Light is { } lamp && lamp)
                lamp.Enabled = !on || light.IsCastShadow;
        if (!on)
            lightAreaTex_.Clear();
    }

    internal void Update(CommandList cmd, Camera camera, in CullingParameters view)
    {
        var eye = camera.Transform.Position;
        var (cell, half) = (SceneSize / LightAreaTex.Side, SceneSize * 0.5f);
        // In whole cells, so that lamps keep theirs while the camera moves.
        var corner = new Vector3(cell * MathF.Truncate(eye.X / cell) - half, 0, cell * MathF.Truncate(eye.Z / cell) - half);
        Choose(eye, corner, view);
        var count = Math.Min(chosen.Count, UseGridLow ? FewestLights : MostLights);
        ChooseShadows(count);
        lightAreaTex_.Begin();
        for (var i = 0; i < count; i++)
        {
            var (light, position, _, _, _) = chosen[i];
            var color = light.Color.Linear * light.Intensity;
            ZRenderPipeline.GetLightAttenuationAndSpotDirection(light.Type, light.Range, light.Transform.LocalToWorld, light.SpotAngle, light.InnerSpotAngle, out v4Attenuation_[i], out v4SpotDir_[i]);
            v4Colors_[i] = new Vector4(color.R, color.G, color.B, light.Range);
            v4Direction_[i] = new Vector4(position.X, position.Y, position.Z, (int)light.Type);
            v4ShadowInfo_[i] = new Vector4(additionalLightList_.IndexOf(light), 0);
            lightAreaTex_.Write(i + 1, new Vector2(position.X - corner.X, position.Z - corner.Z) / cell, light.Range / cell, light.Intensity);
        }
        cmd.SetGlobalTexture(areaTexture, lightAreaTex_.Finish());
        cmd.SetGlobalVector(areaPosition, corner);
        cmd.SetGlobalVector(areaSize, new Vector4(SceneSize, SceneSize * 0.25f, SceneSize, 1));
        cmd.SetGlobalInt(lightCount, count);
        cmd.SetGlobalVectors(colors, v4Colors_);
        cmd.SetGlobalVectors(directions, v4Direction_);
        cmd.SetGlobalVectors(attenuations, v4Attenuation_);
        cmd.SetGlobalVectors(spotDirections, v4SpotDir_);
        cmd.SetGlobalVectors(shadowInfo, v4ShadowInfo_);
    }

    void Choose(Vector3 eye, Vector3 corner, in CullingParameters view)
    {
        chosen.Clear();
        foreach (var light in lights)
        {
            if ((light.Layer & CurLightLayer) == 0 || UseGridLow && !light.IsGridLow || light.Light is not { Intensity: > 0 } lamp)
                continue;
            var (position, range) = (lamp.Transform.Position, lamp.Range);
            if (position.X + range >= corner.X && position.X - range <= corner.X + SceneSize && position.Z + range >= corner.Z && position.Z - range <= corner.Z + SceneSize && Touches(view, position, range))
                chosen.Add(new(lamp, position, light.IsFar, light.IsCastShadow, (position - eye).Length));
        }
        if (chosen.Count > (UseGridLow ? FewestLights : MostLights))
            chosen.Sort();
    }

    /// <summary>The nearest of those that can.</summary>
    void ChooseShadows(int count)
    {
        foreach (var light in additionalLightList_)
            light.Shadows = LightShadowMode.None;
        additionalLightList_.Clear();
        while (ShadowAdditionalPass.IsRuntimeActive && additionalLightList_.Count < ShadowAdditionalPass.k_MaxAdditionalShadowCount)
        {
            var (nearest, distance) = (default(Light), float.MaxValue);
            foreach (ref readonly var light in CollectionsMarshal.AsSpan(chosen)[..count])
                if (light.CastsShadow && light.Distance < distance && !additionalLightList_.Contains(light.Light))
                    (nearest, distance) = (light.Light, light.Distance);
            if (nearest is null)
                return;
            nearest.Shadows = LightShadowMode.Hard;
            additionalLightList_.Add(nearest);
        }
    }

    internal static bool Touches(in CullingParameters view, Vector3 center, float radius)
    {
        for (var i = 0; i < view.PlaneCount; i++)
            if (view.GetPlane(i).DistanceTo(center) + radius < 0)
                return false;
        return true;
    }
}
