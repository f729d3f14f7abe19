/*
 * Blurs by depth in five steps with one of two materials, Gaussian or bokeh, chosen by the
 * blurType of ZDofVolume. OnSetup takes the full-size and half-size textures and fills the chosen
 * material through DoGaussian or DoBokehDepthOfField. Draw then computes the circles of confusion,
 * prefilters to half size, blurs, filters again and composites at full size. Both methods ask
 * IsBokeh, and they must agree, or Draw would use a material that was not filled.
 */
namespace Halvor.Rendering;

/// <summary>Blurs what is out of focus as a lens does: lights grow to discs in the shape of its blades.</summary>
public sealed class ZVeltDepthOfFieldPass : ZScriptableRendererPassSingleton<ZVeltDepthOfFieldPass>
{
    const int DownSample = 2, KernelPoints = 7;
    /// <summary>
    /// Numbers of the shader passes. Draw uses them for both materials, so the two shaders must
    /// keep their passes in the same order.
    /// </summary>
    const int CircleOfConfusion = 0, Prefilter = 1, Blur = 2, PostFilter = 3, Composite = 4;
    const string byDepth = "DOFBLUR_ON", byRange = "VELT_GAUSSIAN";
    // Millimetres, at no distance and from ten metres on.
    const float ShortestLens = 64, LongestLens = 300, LongestFrom = 10;
    /// <summary>A body's place is at its feet, the face above it.</summary>
    const float FaceHeight = 1.7f;
    /// <summary>
    /// Keeps the divisor in CircleAtInfinity above zero: at focus 0 the shortest lens would make it
    /// -0.064.
    /// </summary>
    const float LeastBehindLens = 0.01f;

    static readonly int circles = Shader.PropertyId("_FullCoCTexture"), halfCircles = Shader.PropertyId("_HalfCoCTexture"), result = Shader.PropertyId("_DofColor"), ping = Shader.PropertyId("_PingTexture"),
        pong = Shader.PropertyId("_PongTexture"), _CoCParams = Shader.PropertyId("_CoCParams"), _SourceSize = Shader.PropertyId("_SourceSize"), _ColorTexture = Shader.PropertyId("_ColorTexture"),
        _AreaBlurPos = Shader.PropertyId("_AreaBlurPos"), _SourceInput = Shader.PropertyId("_SourceInput"), _BokehConstants = Shader.PropertyId("_BokehConstants"), _BokehKernel = Shader.PropertyId("_BokehKernel");

    /// <summary>
    /// Filled again by PrepareBokehKernel at each bokeh setup, so no new array is needed per frame.
    /// </summary>
    readonly Vector4[] bokehKernel_ = new Vector4[KernelPoints];
    readonly RenderTargetId[] mrt_ = [new(ping), new(halfCircles)];

    /// <summary>
    /// The order matters: index 0 is the Gaussian material and index 1 the bokeh one, and Draw and
    /// the two setup methods pick them by these numbers.
    /// </summary>
    public override bool OnInitialize() => CheckMaterials("Farshore/PPS/VeltGaussianDepthOfField", "Farshore/PPS/VeltBokehDepthOfField");

    /// <summary>In the same moments as <see cref="ZDofRenderPass"/>, whose place it takes.</summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && FetchVolume<ZDofVolume>() is var volume && volume.IsActive() && volume.blurIntensity.Value > 0;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var camera = ref renderingData.cameraData;
        var full = camera.cameraTargetDescriptor with { DepthBits = 0, Samples = 1 };
        var half = full.Smaller(DownSample);
        Take(cmd, result, full);
        // The circles are numbers and not colours, so they need a float format without sRGB
        // conversion.
        Take(cmd, circles, full with { Format = GraphicsFormat.R16_SFloat, Srgb = false });
        Take(cmd, halfCircles, half with { Format = GraphicsFormat.R16_SFloat, Srgb = false });
        Take(cmd, ping, half with { Format = GraphicsFormat.R16G16B16A16_SFloat, Srgb = false });
        Take(cmd, pong, half with { Format = GraphicsFormat.R16G16B16A16_SFloat, Srgb = false });
        cmd.SetGlobalVector(_SourceSize, new Vector4(full.Width, full.Height, 1f / full.Width, 1f / full.Height));
        var volume = FetchVolume<ZDofVolume>();
        if (IsBokeh(volume))
            DoBokehDepthOfField(volume, camera.camera.Transform.Position, half.Width, half.Height);
        else
            DoGaussian(volume, camera.camera, half.Width);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var isBokeh = IsBokeh(FetchVolume<ZDofVolume>());
        var m = materials[isBokeh ? 1 : 0];
        var scene = ZScriptableRenderer.currentColorAttachment;
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, scene);
        cmd.SetGlobalTexture(_ColorTexture, scene);
        Step(circles, CircleOfConfusion);
        if (isBokeh)
            Step(ping, Prefilter);
        else
        {
            // The Gaussian prefilter fills ping and halfCircles in one draw, so the order in mrt_
            // must match the outputs of the shader. The bokeh prefilter draws to ping alone.
            cmd.SetRenderTargets(mrt_, RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, m, Prefilter);
        }
        // Ping and pong swap roles: Blur reads ping and draws to pong, then PostFilter reads pong
        // and draws to ping. The input is bound anew before each step, so that no step reads the
        // texture it draws to.
        cmd.SetGlobalTexture(_SourceInput, new RenderTargetId(ping));
        Step(pong, Blur);
        cmd.SetGlobalTexture(_SourceInput, new RenderTargetId(pong));
        Step(ping, PostFilter);
        cmd.SetGlobalTexture(_SourceInput, new RenderTargetId(ping));
        ZScriptableRenderer.Redraw(cmd, result, m, Composite);

        void Step(int target, int pass)
        {
            cmd.SetRenderTarget(new RenderTargetId(target), RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, m, pass);
        }
    }

    static bool IsBokeh(ZDofVolume volume) => volume.blurType.Value is BlurType.Bokeh or BlurType.BokehTarget;

    void DoGaussian(ZDofVolume v, Camera camera, int width)
    {
        var m = materials[0];
        var type = v.blurType.Value;
        // Both keywords are set each time, on or off, because the material keeps those of the
        // blurType used before.
        Switch(byDepth, type is BlurType.DepthBlur or BlurType.DepthBlurTarget);
        Switch(byRange, type == BlurType.Gaussian);
        // Scales the radius with the picture, so the blur looks alike at any resolution. A half
        // width of 960 and a blurRadius of 2 give 1.78; a half width of 1440 gives 2.67, which is
        // limited to 2 except for DepthBlurTarget.
        var radius = width / 1080f * v.blurRadius.Value;
        float limited = MathF.Min(radius, 2), strength = v.blurIntensity.Value;
        // The meaning of the first two numbers depends on the type. The depth types send a focus
        // and the aperture, where DepthBlurTarget takes its focus from the Z of the projected
        // target. Gaussian sends the start and end of its range instead, and 0 for the strength.
        // Other types get a focus of 0.
        m.SetVector(_CoCParams, type switch
        {
            BlurType.DepthBlur => new(MathF.Max(v.focus.Value, 0), v.aperture.Value, limited, strength),
            BlurType.DepthBlurTarget => new(camera.WorldToViewport(v.focusTargetPos.Value).Z, v.aperture.Value, radius, strength),
            BlurType.Gaussian => new(v.FarStart.Value, v.FarEnd.Value, limited, 0),
            _ => new Vector4(0, v.aperture.Value, limited, strength),
        });
        m.SetVector(_AreaBlurPos, v.focusTargetPos.Value);

        void Switch(string keyword, bool on)
        {
            if (on)
                m.EnableKeyword(keyword);
            else
                m.DisableKeyword(keyword);
        }
    }

    void DoBokehDepthOfField(ZDofVolume v, Vector3 eye, int width, int height)
    {
        var isAtTarget = v.blurType.Value == BlurType.BokehTarget;
        // With a target, the focus is the straight distance from the camera to the face, 1.7 above
        // the target's position, so it follows both as they move.
        var focus = isAtTarget ? Vector3.Distance(eye, v.focusTargetPos.Value + new Vector3(0, FaceHeight)) : v.FocusDistance.Value;
        // The authored focal length counts in a cut scene without a target; otherwise the lens
        // follows from the focus.
        var lens = v.IsCutScene.Value && !isAtTarget ? v.FocalLength.Value : LensFor(focus);
        // The height is doubled back to full size for the radius: at 1080 it is 14 / 1080, about
        // 0.013, and the cap of 0.05 takes hold below a height of 280. The aspect is height over
        // width, 540 / 960 = 0.5625.
        var (radius, aspect) = (GetMaxBokehRadiusInPixels(DownSample * height), (float)height / width);
        PrepareBokehKernel(bokehKernel_, radius, aspect, v.BladeCount.Value, v.BladeCurvature.Value, v.BladeRotation.Value);
        var m = materials[1];
        m.SetVectors(_BokehKernel, bokehKernel_);
        m.SetVector(_BokehConstants, new Vector4(1f / height, v.NearBlend.Value, v.BlendContrast.Value, v.FarBlend.Value));
        m.SetVector(_CoCParams, new Vector4(focus, CircleAtInfinity(focus, lens, v.Aperture.Value), radius, aspect));
    }

    /// <summary>
    /// Grows evenly with the focus: 0 gives 64, 5 gives 64 + 0.5 * 236 = 182, and 10 or more gives
    /// 300.
    /// </summary>
    internal static float LensFor(float focus) => ShortestLens + Mathf.Clamp01(focus / LongestFrom) * (LongestLens - ShortestLens);

    /// <summary>Nothing nearer than the lens is long can be sharp.</summary>
    internal static float CircleAtInfinity(float focus, float lens, float aperture) => lens / aperture * (lens / 1000) / MathF.Max(focus - lens / 1000, LeastBehindLens);

    /// <returns>As a share of the height.</returns>
    internal static float GetMaxBokehRadiusInPixels(float viewportHeight) => MathF.Min(0.05f, 14 / viewportHeight);

    /// <summary>The innermost of three rings of points in the shape that the blades leave open.</summary>
    internal static void PrepareBokehKernel(Span<Vector4> kernel, float maxRadius, float rcpAspect, float blades, float curvature, float degrees)
    {
        // With 7 points this is (8 / 7) / (22 / 7), about 0.36 of the full radius.
        const float innermost = (1 + 1f / KernelPoints) / (3 + 1f / KernelPoints);
        // Distance from the centre to the middle of a side, for a polygon whose corners lie at 1.
        // The blades must not be 0, or the kernel fills with NaN.
        var middle = MathF.Cos(MathF.PI / blades);
        for (var i = 0; i < kernel.Length; i++)
        {
            var turn = 2 * MathF.PI * i / kernel.Length;
            // Folds the turn to the nearest middle of a side and takes the cosine. With 5 blades,
            // turn 0 gives 1 and so a ratio middle / edge of 0.81; a turn of 36 degrees folds to
            // -36, gives 0.81 and so a ratio of 1, a corner.
            var edge = MathF.Cos(turn - 2 * MathF.PI / blades * MathF.Floor((blades * turn + MathF.PI) / (2 * MathF.PI)));
            // A curvature of 1 makes the exponent 0, which gives a circle; 0 keeps the straight
            // sides of the polygon.
            var radius = innermost * MathF.Pow(middle / edge, 1 - curvature) * maxRadius;
            var (v, u) = MathF.SinCos(turn - degrees * Mathf.Deg2Rad);
            // The radius is a share of the height, so the last number scales the sideways offset
            // by height over width to keep the shape from stretching.
            kernel[i] = new Vector4(u * radius, v * radius, radius, u * radius * rcpAspect);
        }
    }
}
