namespace Halvor.Rendering;

/// <summary>Knows all lamps of the present scenes, and chooses for each camera those that matter.</summary>
public sealed class MultiLightManager
{
    internal const int MostLights = 64, FewestLights = 4;

    static readonly int areaTexture = Shader.PropertyId("g_lightAreaTex"), areaPosition = Shader.PropertyId("g_lightAreaPos"), areaSize = Shader.PropertyId("g_lightAreaSize"),
        lightCount = Shader.PropertyId("g_MultiLightCount"), colors = Shader.PropertyId("g_AddLightColorsMobile"), directions = Shader.PropertyId("g_AddLightDirectionsMobile"),
        attenuations = Shader.PropertyId("g_AddLightAttenuationsMobile"), spotDirections = Shader.PropertyId("g_AddLightSpotDirsMobile");

    readonly List<MultiLight> lights = [];
    readonly List<ChosenLight> chosen = [];
    readonly Vector4[] v4Colors_ = new Vector4[MostLights], v4Direction_ = new Vector4[MostLights], v4Attenuation_ = new Vector4[MostLights], v4SpotDir_ = new Vector4[MostLights];
    readonly LightAreaTex lightAreaTex_ = new();
    bool takesOver;

    public static MultiLightManager Instance { get; } = new();

    /// <summary>Metres along one side of the ground round the camera on which lamps shine.</summary>
    public float SceneSize { get; set; } = 400;
    /// <summary>Only few, and of these only those that are meant for it.</summary>
    public bool UseGridLow { get; set; }
    public MultiLightLayer CurLightLayer { get; set; } = MultiLightLayer.CommonScene;

    public void AddLight(MultiLight light)
    {
        if (light.Light is not { } lamp || lights.Contains(light))
            return;
        lights.Add(light);
        lamp.Enabled = !takesOver;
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
                lamp.Enabled = !on;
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
        lightAreaTex_.Begin();
        for (var i = 0; i < count; i++)
        {
            var (light, position, _, _) = chosen[i];
            var color = light.Color.Linear * light.Intensity;
            ZRenderPipeline.GetLightAttenuationAndSpotDirection(light.Type, light.Range, light.Transform.LocalToWorld, light.SpotAngle, light.InnerSpotAngle, out v4Attenuation_[i], out v4SpotDir_[i]);
            v4Colors_[i] = new Vector4(color.R, color.G, color.B, light.Range);
            v4Direction_[i] = new Vector4(position.X, position.Y, position.Z, (int)light.Type);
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
                chosen.Add(new(lamp, position, light.IsFar, (position - eye).Length));
        }
        if (chosen.Count > (UseGridLow ? FewestLights : MostLights))
            chosen.Sort();
    }

    internal static bool Touches(in CullingParameters view, Vector3 center, float radius)
    {
        for (var i = 0; i < view.PlaneCount; i++)
            if (view.GetPlane(i).DistanceTo(center) + radius < 0)
                return false;
        return true;
    }
}
