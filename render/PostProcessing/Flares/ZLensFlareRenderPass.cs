/*
 * Draws each enabled source's reflections into a small cleared picture that the final pass reads.
 * OnSetup runs first: it settles where the sun shines to, moves the two fades on and gives up by
 * clearing isConfigureSuccess if nothing would be seen. Draw then goes from source to element to
 * copy, and Place turns each copy into shader values and one mesh draw. Sources enter and leave
 * the shared list as they are enabled and disabled, and the fades live on from picture to picture.
 */
using System.Runtime.InteropServices;

namespace Halvor.Rendering;

/// <summary>Draws the flares of the sun and of single lights into a small picture, which the final pass adds to the scene.</summary>
public sealed class ZLensFlareRenderPass : ZScriptableRendererPassSingleton<ZLensFlareRenderPass>
{
    const int Smaller = 4;
    /// <summary>
    /// SunReach is how far the view towards the sun is tested; Size scales every reflection.
    /// </summary>
    const float SunReach = 500, Size = 0.1f;
    // Shares in a second.
    const float ComingIn = 1.5f, GoingOut = 0.5f;

    static readonly int lensFlareTex = Shader.PropertyId(UberConstants.lensFlareTex), flareTex = Shader.PropertyId("_FlareTex"),
        flareColor = Shader.PropertyId("_FlareColorValue"), place = Shader.PropertyId("_FlareData0"), hidden = Shader.PropertyId("_FlareData1"), sizeAt = Shader.PropertyId("_FlareData2"),
        shape = Shader.PropertyId("_FlareData3"), edge = Shader.PropertyId("_FlareData4"), beside = Shader.PropertyId("_FlareData5"),
        intensity = Shader.PropertyId("_LensFlareIntensity"), occlusion = Shader.PropertyId("_LensFlareOcclusion");

    /// <summary>
    /// Kept in the order of enabling. The first entry matters, as it may stand in for the sun.
    /// </summary>
    internal static readonly List<LensFlareSource> Sources = [];

    /// <summary>What hides the sun beside ground and houses.</summary>
    [SerializeField] LayerMask castMask_;
    /// <summary>Drawn in place of those that announced themselves.</summary>
    LensFlareSource[]? lensFlareComponentSRPs_;
    // How far they have come in: it goes back while something stands before the sun, and while no light is in the picture.
    float curIntensity_, lensflareOcc_;
    /// <summary>Where the sun shines to, or what stands in for it.</summary>
    Vector3 lightDir_;
    Vector3? sunDir_;

    /// <summary>Where the scene's sun shines to. Null for where its light does.</summary>
    public void SetLightDir(Vector3? direction) => sunDir_ = direction;

    /// <summary>
    /// The span looks straight into the list, so no source may be added or removed while it is in
    /// use.
    /// </summary>
    ReadOnlySpan<LensFlareSource> Drawn => lensFlareComponentSRPs_ ?? CollectionsMarshal.AsSpan(Sources);

    /// <param name="data">Only these flare from now on, as long as they are enabled. Null for all that there are.</param>
    public static void CopyLensFlareComponentSRPData(LensFlareSource[]? data) => Instance?.lensFlareComponentSRPs_ = data;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/LensFlare");

    /// <summary>
    /// The check for at least one source is what lets OnSetup read Drawn[0].
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !ZDrawSceneMaskPass.StandsForScene && ZUberRenderPass.IsRuntimeActive && Drawn.Length > 0 && FetchVolume<ZLensFlareVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        var volume = FetchVolume<ZLensFlareVolume>();
        // Draw takes the main light without asking again, so the pass has to end here if there is
        // no directional one.
        if (renderingData.lightData.MainLight is not { Type: VeltEngine.LightType.Directional } sun)
        {
            isConfigureSuccess = false;
            return;
        }
        lightDir_ = Drawn[0] is { fakeFlare: true } standIn ? standIn.fakeFlareDirection.Normalized : sunDir_ ?? sun.Forward;
        // With occlusion off, the test through the scene is not made at all.
        var isHidden = volume.enableOcclusion.Value && SunView.IsHidden(data.camera.Transform.Position, lightDir_, SunReach, castMask_);
        // A whole change takes crossTime: at 0.5 and a picture time of 0.02 each picture moves it
        // by 0.04.
        curIntensity_ = Mathf.MoveTowards(curIntensity_, isHidden ? 0 : 1, volume.crossTime.Value > 0 ? ZScriptableRenderer.PictureTime / volume.crossTime.Value : 0);
        var (isAhead, isInPicture) = Find(data.camera);
        // Comes in within two thirds of a second and goes out in two. Moved before the return
        // below, so it goes on while nothing is drawn.
        lensflareOcc_ = Mathf.Clamp01(lensflareOcc_ + ZScriptableRenderer.PictureTime * (isInPicture ? ComingIn : -GoingOut));
        if (!isAhead || curIntensity_ * lensflareOcc_ == 0)
        {
            isConfigureSuccess = false;
            return;
        }
        cmd.SetGlobalFloat(intensity, curIntensity_);
        cmd.SetGlobalFloat(occlusion, lensflareOcc_);
        var size = data.cameraTargetDescriptor;
        Take(cmd, lensFlareTex, size.Smaller(Smaller) with { DepthBits = 0, Format = GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false });
        // Set only after both early returns, since OnCleanup turns it off only when the pass was
        // kept.
        cmd.SetKeyword(UberConstants.lensFlareUberKeywords, true);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var camera = renderingData.cameraData.camera;
        var sun = renderingData.lightData.MainLight!.Value;
        var volume = FetchVolume<ZLensFlareVolume>();
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(new RenderTargetId(lensFlareTex), RenderTargetId.None);
        // Reflections are blended over one another, so the picture must start empty.
        cmd.Clear(ClearFlag.Color, default);
        foreach (var source in Drawn)
            if (source is { data: { } flare, IsActiveAndEnabled: true })
                Draw(cmd, source, flare, volume, camera, sun);
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            cmd.SetKeyword(UberConstants.lensFlareUberKeywords, false);
    }

    /// <summary>
    /// The sun gets a place against its light, at nine tenths of the far distance so that it stays
    /// inside the view's depth: 900 for a far plane of 1000.
    /// </summary>
    Vector3 PlaceOf(LensFlareSource source, Camera camera) => source.pointFlare ? source.Transform.Position : camera.Transform.Position - lightDir_ * (camera.Far * 0.9f);

    /// <summary>Whether any light is before the camera, and whether one is in the picture.</summary>
    (bool IsAhead, bool IsInPicture) Find(Camera camera)
    {
        var (isAhead, isInPicture) = (false, false);
        foreach (var source in Drawn)
            if (source is { data: not null, IsActiveAndEnabled: true } && camera.WorldToViewport(PlaceOf(source, camera)) is { Z: >= 0 } seen)
            {
                isAhead = true;
                // A light within one hundredth of the edge counts as outside, so fading out begins
                // just before it leaves.
                isInPicture |= seen is { X: > 0.01f and < 0.99f, Y: > 0.01f and < 0.99f };
            }
        return (isAhead, isInPicture);
    }

    /// <summary>How much of a lamp's light goes to the eye.</summary>
    /// <param name="toEye">From the lamp.</param>
    internal static float GetLensFlareLightAttenuation(Light? light, Vector3 toEye)
    {
        // Without a lamp, or with one that has no direction, nothing is taken away.
        if (light is not { Type: VeltEngine.LightType.Directional or VeltEngine.LightType.Spot })
            return 1;
        // The cosine of the angle to the eye, provided toEye has length 1; 0 for whoever stands
        // behind.
        var ahead = MathF.Max(Vector3.Dot(light.Transform.Forward, toEye), 0);
        if (light.Type == VeltEngine.LightType.Directional)
            return ahead;
        float outer = Edge(light.SpotAngle), inner = Edge(light.InnerSpotAngle);
        // Whole inside the inner cone, none outside the outer. With angles of 60 and 30 the edges
        // are 0.866 and 0.966, so 0.9 gives about 0.34. The lower bound prevents division by zero
        // when both are equal.
        return Mathf.Clamp01((ahead - outer) / MathF.Max(inner - outer, 0.0001f));

        static float Edge(float angle) => MathF.Max(MathF.Cos(angle * 0.5f * Mathf.Deg2Rad), 0);
    }

    void Draw(CommandList cmd, LensFlareSource source, LensFlareData flare, ZLensFlareVolume volume, Camera camera, in VisibleLight sun)
    {
        // Find only showed that some source is ahead, so each one is checked again here.
        var at = PlaceOf(source, camera);
        var seen = camera.WorldToViewport(at);
        if (seen.Z < 0)
            return;
        var way = camera.Transform.Position - at;
        var away = way.Length;
        // Only flares bound to a place fade with distance; the sun's place is made up, so its
        // distance means nothing.
        var near = source.pointFlare ? At(source.distanceAttenuation, away / source.maxAttenuationDistance) : 1;
        var strength = source.intensity * (source.fakeFlare ? source.fakeFlareIntensity : volume.intensity.Value) * near;
        var scale = source.scale * volume.scale.Value * Size * (source.pointFlare ? At(source.scaleByDistance, away / source.maxAttenuationScale) : 1);
        // In its colour it fades once more.
        var share = near * (source.attenuationByLightShape ? GetLensFlareLightAttenuation(source.Lamp ?? sun.Light, way.Normalized) : 1);
        // From 0 to 1 into -1 to 1 with the middle at 0: (0.75, 0.5) becomes (0.5, 0).
        var screen = new Vector2(seen.X * 2 - 1, seen.Y * 2 - 1);
        cmd.SetGlobalVector(hidden, new Vector4(screen.X, screen.Y, source.useOcclusion ? source.occlusionRadius : 0, seen.Z));
        var samples = Math.Max(source.sampleCount, 1);
        // The number of free places needed never exceeds those looked at: 20 wanted of 16 becomes
        // 16, and 0 also means 16.
        cmd.SetGlobalVector(beside, new Vector4(source.allowOffScreen ? 1 : 0, samples, 0, source.attenuationSampleCount > 0 ? Math.Min(source.attenuationSampleCount, samples) : samples));
        // The source's own hour wins, then that of the environment; without either it is noon.
        var time = source.OwnTime ?? (FarshoreEnvInterface.instance is { } environment ? environment.GetCurWeatherTime24() / 24 : 0.5f);
        // An image needs its texture, while circles and polygons are drawn without one.
        foreach (var element in flare.elements)
            if (element.visible && (element.type != LensFlareShape.Image || element.texture is not null))
                Draw(cmd, element, screen, strength * At(element.timeOfDay, time), scale, camera.Aspect, (element.modulateByLightColor ? sun.Light!.Color : Color.White) * share);
    }

    void Draw(CommandList cmd, LensFlareElement e, Vector2 light, float strength, float scale, float aspect, Color lightColor)
    {
        // The larger of both distances, so it is 1 along the whole edge of the picture and not
        // only at a corner.
        var fromCenter = MathF.Max(MathF.Abs(light.X), MathF.Abs(light.Y));
        strength *= e.localIntensity * At(e.intensityToCenter, fromCenter);
        if (strength <= 0 || e.count <= 0)
            return;
        scale *= e.uniformScale * At(e.uniformToCenter, fromCenter);
        var size = e.size * scale;
        // The longer side keeps its size: a texture of 256 by 512 gives a factor of (0.5, 1).
        if (e.preserveAspectRatio && e.texture is { } picture)
            size *= picture.Height > picture.Width ? new Vector2((float)picture.Width / picture.Height, 1) : new Vector2(1, (float)picture.Height / picture.Width);
        var count = e.allowMultiple ? e.count : 1;
        // Five copies over a spread of 1 lie 0.25 apart; a single copy has no step, which avoids
        // dividing by zero.
        var step = count > 1 ? e.lengthSpread / (count - 1) : 0;
        // The same in every frame, and no part of the game's own chance.
        var chance = new PlantRandom((uint)e.seed);
        var along = e.position;
        for (var copy = 0; copy < count; copy++)
        {
            var share = count > 1 ? copy / (count - 1f) : 0.5f;
            // The position is copied before chance shifts along below, so that shift reaches only
            // the copies after this one.
            var (own, tint, turn, position, offset) = (size, e.tint * strength, e.rotation, along, e.positionOffset);
            // The curve places each copy by its share from 0 to 1, independent of the running
            // position.
            if (e.allowMultiple && e.distribution == LensFlareSpread.Curve)
                (position, own) = (e.position + At(e.positionCurve, share) * e.lengthSpread, size * At(e.scaleCurve, share));
            else if (e.allowMultiple && e.distribution == LensFlareSpread.Random)
            {
                // The numbers are drawn in a fixed order, so another draw in between, or a changed
                // order, alters the look of every seed in use.
                tint *= MathF.Max(1 + Spread() * e.intensityVariation, 0);
                own *= 1 + Spread() * e.scaleVariation;
                turn += Spread() * 180 * e.rotationVariation;
                offset += new Vector2(0, e.positionVariation.Y) * Spread();
                along += 0.5f * step * Spread() * e.positionVariation.X;
            }
            // Random copies draw one more number for their colour; the others take it from their
            // place in the row.
            if (e.allowMultiple && e.colorGradient is { } gradient)
                tint *= gradient.Evaluate(e.distribution == LensFlareSpread.Random ? chance.Next() : share);
            along += step;
            Place(cmd, e, light, position, offset, own, e.targetSizeDistortion * scale, turn, aspect, tint * lightColor);
        }

        // Turns 0 to 1 into -1 to 1: 0.75 becomes 0.5.
        float Spread() => chance.Next() * 2 - 1;
    }

    /// <summary>From the light to a reflection.</summary>
    /// <param name="c">Cosine of the angle by which the line is turned; <paramref name="n"/> is its sine.</param>
    public static Vector2 GetLensFlareRayOffset(Vector2 screenPos, float position, float c, float n)
    {
        // Without a turn this is the light's place reversed. For a light at (0.5, 0.2), position 1
        // gives (-0.5, -0.2), which leads to the middle, and position 2 leads to (-0.5, -0.2) on
        // the other side.
        var s = screenPos * position;
        return new(s.Y * n - s.X * c, -s.Y * c - s.X * n);
    }

    /// <summary>Cosine and sine of a reflection's turn, and how far it lies beside the line.</summary>
    public static Vector4 GetFlareData0(Vector2 screenPos, Vector2 translationScale, Vector2 vLocalScreenRatio, float angleDeg, float position, float angularOffset, Vector2 positionOffset,
        bool autoRotate, bool alwaysPointToScreenCenter)
    {
        // Angles are in degrees until the end. The half turn added here is part of both branches
        // below.
        var turn = angleDeg + 180;
        if (autoRotate)
        {
            var (n, c) = MathF.SinCos(-angularOffset * Mathf.Deg2Rad);
            var way = screenPos * -position * translationScale;
            // Made length 1 before scale and screen ratio are applied, so only the direction
            // counts and not the distance from the light.
            way = new Vector2(way.X * c - way.Y * n, way.Y * c + way.X * n).Normalized * translationScale * vLocalScreenRatio;
            turn -= MathF.Atan2(way.Y, way.X) * Mathf.Rad2Deg;
        }
        else
            turn = MathF.Abs(turn) < 0.0001f ? -360 : -turn;
        if (alwaysPointToScreenCenter)
        {
            var place = new Vector2(screenPos.X * vLocalScreenRatio.X / vLocalScreenRatio.Y, screenPos.Y);
            // A light in the middle has no direction and takes 0. The clamp keeps rounding from
            // pushing the value out of the range of Acos.
            var angle = place.Length < 1e-15f ? 0 : MathF.Acos(Math.Clamp(place.Y / place.Length, -1, 1)) * Mathf.Rad2Deg;
            // Acos cannot tell left from right, so the sign of X decides.
            turn = (place.X < 0 ? angle - 180 : 180 - angle) - turn;
        }
        var (sine, cosine) = MathF.SinCos(turn * Mathf.Deg2Rad);
        return new(cosine, sine, positionOffset.X, -positionOffset.Y);
    }

    void Place(CommandList cmd, LensFlareElement e, Vector2 light, float position, Vector2 offset, Vector2 size, Vector2 distorted, float turn, float aspect, Color color)
    {
        var (sine, cosine) = MathF.SinCos(e.angularOffset * Mathf.Deg2Rad);
        var way = GetLensFlareRayOffset(light, position, cosine, sine);
        // Screen coordinates from -1 to 1; the line's share is stretched by translationScale, the
        // offset is not.
        var at = light + way * e.translationScale + offset;
        // Blends towards the target size by the curve: halfway from 0.1 to 0.3 is 0.2. The measure
        // is distance from the middle or from the light, capped at 1; an empty curve gives the
        // full target size.
        if (e.enableRadialDistortion)
            size += (distorted - size) * Mathf.Clamp01(At(e.distortionCurve, MathF.Min(e.distortionRelativeToCenter ? at.Length : MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)), 1)));
        // X is multiplied by the aspect because both axes run from -1 to 1 though the picture is
        // broader than high or the reverse. Without it the angle would be skewed.
        if (e.autoRotate)
            turn += MathF.Atan2(-way.Y, -way.X * aspect) * Mathf.Rad2Deg;
        // Added to the turns before it, so both settings can act together. A light straight below
        // the middle adds 0, one straight above a half turn.
        if (e.alwaysPointToScreenCenter)
            turn += MathF.Atan2(light.X * aspect, -light.Y) * Mathf.Rad2Deg;
        (sine, cosine) = MathF.SinCos(turn * Mathf.Deg2Rad);
        cmd.SetGlobalVector(place, new Vector4(at.X, at.Y, cosine, sine));
        cmd.SetGlobalVector(sizeAt, new Vector4(size.X, size.Y, aspect, 0));
        cmd.SetGlobalVector(shape, new Vector4((int)e.type, e.sideCount, e.sdfRoundness, e.inverseSDF ? 1 : 0));
        // The exponent sharpens as fallOff drops: 1 gives 1, 0.5 about 7.4 and 0 about 54.6.
        cmd.SetGlobalVector(edge, new Vector4(Mathf.Clamp01(e.edgeOffset) - e.gradientOffset, MathF.Exp(4 * (1 - Mathf.Clamp01(e.fallOff))), e.rainbow ? 1 : 0, e.alphaToColor ? 1 : 0));
        cmd.SetGlobalVector(flareColor, color);
        if (e.texture is not null)
            cmd.SetGlobalTexture(flareTex, e.texture);
        // The blend mode's number picks the shader pass, so the enum's order must match the passes
        // of the material.
        cmd.DrawMesh(ZRenderingUtils.fullscreenMesh, Matrix4x4.Identity, material!, 0, (int)e.blendMode);
    }

    /// <summary>1 where nothing is drawn.</summary>
    static float At(KeyframeCurve curve, float time) => curve.Length == 0 ? 1 : curve.Evaluate(time);
}
