namespace Halvor.Rendering;

/// <summary>Draws the flares of the sun and of single lights into a small picture, which the final pass adds to the scene.</summary>
public sealed class ZLensFlareRenderPass : ZScriptableRendererPassSingleton<ZLensFlareRenderPass>
{
    const string enableLensflareKeyword_ = "_ENABLE_LENSFLARE";
    const int Smaller = 4;
    const float SunReach = 500, Size = 0.1f;

    static readonly int lensFlareTex = Shader.PropertyId("_LensFlareTex"), flareTex = Shader.PropertyId("_FlareTex"),
        flareColor = Shader.PropertyId("_FlareColorValue"), place = Shader.PropertyId("_FlareData0"), hidden = Shader.PropertyId("_FlareData1"), sizeAt = Shader.PropertyId("_FlareData2"),
        shape = Shader.PropertyId("_FlareData3"), edge = Shader.PropertyId("_FlareData4");

    internal static readonly List<LensFlareSource> Sources = [];

    // Comes in while the sun is seen, and goes when something stands before it.
    float curIntensity_;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/LensFlare");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZUberRenderPass.IsRuntimeActive && Sources.Count > 0 && FetchVolume<ZLensFlareVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        var volume = FetchVolume<ZLensFlareVolume>();
        if (renderingData.lightData.MainLight is not { Type: VeltEngine.LightType.Directional } sun)
        {
            isConfigureSuccess = false;
            return;
        }
        var isHidden = volume.enableOcclusion.Value && SunView.IsHidden(data.camera.Transform.Position, sun.Forward, SunReach);
        curIntensity_ = Mathf.MoveTowards(curIntensity_, isHidden ? 0 : 1, volume.crossTime.Value > 0 ? Time.DeltaTime / volume.crossTime.Value : 0);
        if (curIntensity_ == 0 || !AnyBefore(data.camera, sun.Forward))
        {
            isConfigureSuccess = false;
            return;
        }
        var size = data.cameraTargetDescriptor;
        Take(cmd, lensFlareTex, size.Smaller(Smaller) with { DepthBits = 0, Format = GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false });
        cmd.SetKeyword(enableLensflareKeyword_, true);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var camera = renderingData.cameraData.camera;
        var sun = renderingData.lightData.MainLight!.Value;
        var volume = FetchVolume<ZLensFlareVolume>();
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(new RenderTargetId(lensFlareTex), RenderTargetId.None);
        cmd.Clear(ClearFlag.Color, default);
        foreach (var source in Sources)
            if (source.data is { } flare)
                Draw(cmd, source, flare, volume, camera, sun);
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            cmd.SetKeyword(enableLensflareKeyword_, false);
    }

    static Vector3 PlaceOf(LensFlareSource source, Camera camera, Vector3 sun) => source.pointFlare ? source.Transform.Position : camera.Transform.Position - sun * (camera.Far * 0.9f);

    static bool AnyBefore(Camera camera, Vector3 sun)
    {
        foreach (var source in Sources)
            if (source.data is not null && camera.WorldToViewport(PlaceOf(source, camera, sun)) is { Z: > 0, X: > -0.3f and < 1.3f, Y: > -0.3f and < 1.3f })
                return true;
        return false;
    }

    void Draw(CommandList cmd, LensFlareSource source, LensFlareData flare, ZLensFlareVolume volume, Camera camera, in VisibleLight sun)
    {
        var at = PlaceOf(source, camera, sun.Forward);
        var seen = camera.WorldToViewport(at);
        if (seen.Z < 0)
            return;
        var away = (at - camera.Transform.Position).Length;
        var strength = source.intensity * volume.intensity.Value * curIntensity_ * (source.pointFlare ? At(source.distanceAttenuation, away / source.maxAttenuationDistance) : 1);
        var scale = source.scale * volume.scale.Value * Size * (source.pointFlare ? At(source.scaleByDistance, away / source.maxAttenuationScale) : 1);
        var screen = new Vector2(seen.X * 2 - 1, seen.Y * 2 - 1);
        cmd.SetGlobalVector(hidden, new Vector4(screen.X, screen.Y, source.useOcclusion ? source.occlusionRadius : 0, seen.Z));
        foreach (var element in flare.elements)
            if (element.visible && (element.type != LensFlareShape.Image || element.texture is not null))
                Draw(cmd, element, screen, strength, scale, camera.Aspect, element.modulateByLightColor ? sun.Light!.Color : Color.White);
    }

    void Draw(CommandList cmd, LensFlareElement e, Vector2 light, float strength, float scale, float aspect, Color lightColor)
    {
        strength *= e.localIntensity * At(e.timeOfDay, FarshoreEnvInterface.instance is { } environment ? environment.GetCurWeatherTime24() / 24 : 0.5f);
        if (strength <= 0 || e.count <= 0)
            return;
        var size = e.size * (e.uniformScale * scale);
        if (e.preserveAspectRatio && e.texture is { } picture)
            size.Y *= (float)picture.Height / picture.Width;
        var count = e.allowMultiple ? e.count : 1;
        var step = count > 1 ? 2 * e.lengthSpread / (count - 1) : 0;
        // The same in every frame, and no part of the game's own chance.
        var chance = new PlantRandom((uint)e.seed);
        var along = e.position;
        for (var copy = 0; copy < count; copy++)
        {
            var share = count > 1 ? copy / (count - 1f) : 0.5f;
            var (own, tint, turn, position, offset) = (size, e.tint * strength, e.rotation, along, e.positionOffset);
            if (e.allowMultiple && e.distribution == LensFlareSpread.Curve)
                (position, own) = (e.position + At(e.positionCurve, share) * e.lengthSpread, size * At(e.scaleCurve, share));
            else if (e.allowMultiple && e.distribution == LensFlareSpread.Random)
            {
                tint *= MathF.Max(1 + Spread() * e.intensityVariation, 0);
                own *= 1 + Spread() * e.scaleVariation;
                turn += Spread() * 180 * e.rotationVariation;
                offset += new Vector2(0, e.positionVariation.Y) * Spread();
                along += 0.5f * step * Spread() * e.positionVariation.X;
            }
            if (e.colorGradient is { } gradient)
                tint *= gradient.Evaluate(e.distribution == LensFlareSpread.Random ? chance.Next() : share);
            along += step;
            Place(cmd, e, light, position, offset, own, turn, aspect, tint * lightColor);
        }

        float Spread() => chance.Next() * 2 - 1;
    }

    void Place(CommandList cmd, LensFlareElement e, Vector2 light, float position, Vector2 offset, Vector2 size, float turn, float aspect, Color color)
    {
        var (sine, cosine) = MathF.SinCos(e.angularOffset * Mathf.Deg2Rad);
        var way = new Vector2(light.X * cosine - light.Y * sine, light.X * sine + light.Y * cosine) * (-position);
        var at = light + new Vector2(way.X * e.translationScale.X, way.Y * e.translationScale.Y) + offset;
        if (e.autoRotate)
            turn -= MathF.Atan2(-way.Y, -way.X * aspect) * Mathf.Rad2Deg;
        (sine, cosine) = MathF.SinCos(turn * Mathf.Deg2Rad);
        cmd.SetGlobalVector(place, new Vector4(at.X, at.Y, cosine, sine));
        cmd.SetGlobalVector(sizeAt, new Vector4(size.X / aspect, size.Y, aspect, 0));
        cmd.SetGlobalVector(shape, new Vector4((int)e.type, e.sideCount, e.sdfRoundness, e.inverseSDF ? 1 : 0));
        cmd.SetGlobalVector(edge, new Vector4(Mathf.Clamp01(e.edgeOffset), MathF.Exp(4 * (1 - Mathf.Clamp01(e.fallOff)))));
        cmd.SetGlobalVector(flareColor, color);
        if (e.texture is not null)
            cmd.SetGlobalTexture(flareTex, e.texture);
        cmd.DrawMesh(ZRenderingUtils.fullscreenMesh, Matrix4x4.Identity, material!, 0, (int)e.blendMode);
    }

    /// <summary>1 where nothing is drawn.</summary>
    static float At(KeyframeCurve curve, float time) => curve.Length == 0 ? 1 : curve.Evaluate(time);
}
