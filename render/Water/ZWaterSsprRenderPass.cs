/*
 * Builds the water's reflection in compute shaders from the camera's colour and depth.
 * OnInitialize looks up the kernels, OnSetup keeps a picture and a buffer of matching size, and
 * Draw runs the kernels over them, with sky, filling and blur as options. Picture and buffer
 * outlive the frame, and Draw publishes the picture together with the matrix it was made with, so
 * that water drawn before this pass can still place the older picture. The keyword stays on until
 * OnCleanup finds the pass not configured, or OnDispose runs.
 */
namespace Halvor.Rendering;

/// <summary>
/// Turns what the picture shows above the water upside down, which is cheaper than drawing the scene a second time. Water that is drawn
/// earlier in the frame mirrors the picture before.
/// </summary>
public sealed class ZWaterSsprRenderPass : ZScriptableRendererPassSingleton<ZWaterSsprRenderPass>
{
    /// <summary>
    /// Must equal the group size that the kernels declare, as Dispatch turns pixels into groups
    /// with it.
    /// </summary>
    const int SHADER_NUMTHREAD_X = 8, SHADER_NUMTHREAD_Y = 8;
    const string Keyword = "_ENABLE_SCREEN_SPACE_PLANAR_REFLECTION";

    static readonly int reflection = Id("_ScreenSpacePlanarReflectionTex"), preVP = Id("SSPR_MATRIX_PRE_VP"), down = Id("_SSPDownTexture"), sceneColor = Id("_SceneColorTexture"), sceneDepth = Id("_SceneDepthTex"),
        params01 = Id("_SSPRParams01"), params02 = Id("_SSPRParams02"), vp = Id("_VPMatrix"), inverseVP = Id("_InverseVPMatrix"), hash = Id("_SSPRHashBuffer"), target = Id("_TargetTex"), texelSize = Id("_BaseTex_TexelSize");

    static readonly LocalKeyword renderSky = new("_RENDER_SKY");

    [SerializeField] ComputeShader? ssprCompute_;
    [SerializeField] internal SSPRFeatureConfigs configs_ = new();
    public SSPRSceneConfigs sceneConfigs = new();
    /// <summary>
    /// Set by OnInitialize, and valid only if that returned true.
    /// </summary>
    int atomicRefleKernel_, atomicClearKernel_, atomicResolveColorKernel_, fillKernel_, blurKernel_;
    ComputeBuffer? hashBuffer_;
    RenderTexture? m_SSPRTex;

    public override bool OnInitialize()
    {
        if (ssprCompute_ is not { } compute)
        {
            ZDebug.LogError("water sspr compute shader is null");
            return false;
        }
        (atomicClearKernel_, atomicRefleKernel_) = (compute.FindKernel("CSAtomicClear"), compute.FindKernel("CSAtomicMain"));
        (atomicResolveColorKernel_, fillKernel_, blurKernel_) = (compute.FindKernel("CSAtomicResolveColor"), compute.FindKernel("CSFill"), compute.FindKernel("CSBlur"));
        // The smallest of the five indices is negative as soon as one kernel is missing.
        if (Math.Min(Math.Min(atomicClearKernel_, atomicRefleKernel_), Math.Min(Math.Min(atomicResolveColorKernel_, fillKernel_), blurKernel_)) >= 0)
            return GraphicsDevice.SupportsCompute;
        ZDebug.LogWarning("invalid compute shader.");
        return false;
    }

    /// <summary>Also where the scene would be drawn a second time, if the machine were fast enough; but not on a stage of its own, which has no water.</summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        ZHizMapPass.IsFor(cameraData) && !renderer.IsFullScreenUI && !ZDrawSceneMaskPass.StandsForScene && FetchVolume<ZWaterSsprVolume>() is var water && cameraData.camera.Transform.Position.Y > water.waterHeight.Value
        && (water.mode.Value == ZReflectionMode.SSPR || water.IsActive() && !renderer.IsVirtualScene && !ZPlanarReflectionsRenderPass.IsRuntimeActive);

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var size = renderingData.cameraData.cameraTargetDescriptor;
        // Each step of downScale halves the sides: 1920 by 1080 becomes 960 by 540 at 1. The floor
        // of 2 keeps the halved blur target at one pixel or more.
        int width = Math.Max(size.Width >> configs_.downScale, 2), height = Math.Max(size.Height >> configs_.downScale, 2);
        // With no texture yet the comparison is false, so the first call goes on to create one. An
        // unchanged size keeps the texture and with it the last picture.
        if (m_SSPRTex?.Width == width && m_SSPRTex.Height == height)
            return;
        ReleaseSSPRRt();
        m_SSPRTex = new(new() { Width = width, Height = height, Format = GraphicsFormat.R16G16B16A16_SFloat, RandomWrite = true }) { Name = "_ScreenSpacePlanarReflectionTex" };
        m_SSPRTex.Create();
        // One uint for each pixel, 518400 at 960 by 540, so it has to be replaced whenever the
        // picture is.
        hashBuffer_ = new(width * height, sizeof(uint));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var camera = ref renderingData.cameraData;
        var (cs, picture, water) = (ssprCompute_!, m_SSPRTex!, FetchVolume<ZWaterSsprVolume>());
        var both = camera.GetGPUProjectionMatrix() * camera.GetViewMatrix();
        // DrawSky relies on this check for its mesh and material.
        var hasSky = configs_.enbaleSkyRender && water.mesh.Value && water.skyMat.Value;
        // Has to come before the kernels, because it draws into the same picture that they work
        // on.
        if (hasSky)
            DrawSky(cmd, water, camera, renderer);
        cmd.SetKeyword(cs, renderSky, hasSky);
        cmd.SetComputeMatrix(cs, vp, both);
        cmd.SetComputeMatrix(cs, inverseVP, both.Inverse);
        cmd.SetComputeVector(cs, params01, new(picture.Width, picture.Height, water.waterHeight.Value, water.blurRadius.Value));
        cmd.SetComputeVector(cs, params02, new(water.startIndex.Value, water.finalIndex.Value, 0));
        // The order counts: the buffer keeps its content from frame to frame, so the clearing
        // kernel goes first and the resolving one last. Bindings belong to a single kernel, hence
        // they are repeated for each.
        foreach (var kernel in (ReadOnlySpan<int>)[atomicClearKernel_, atomicRefleKernel_, atomicResolveColorKernel_])
        {
            cmd.SetComputeBuffer(cs, kernel, hash, hashBuffer_!);
            cmd.SetComputeTexture(cs, kernel, sceneDepth, renderer.cameraDepthTarget, 0, TexturePart.Depth);
            cmd.SetComputeTexture(cs, kernel, sceneColor, renderer.cameraColorTarget);
            cmd.SetComputeTexture(cs, kernel, target, picture);
            Dispatch(cmd, kernel, picture.Width, picture.Height);
        }
        if (configs_.enableFill)
        {
            cmd.SetComputeTexture(cs, fillKernel_, target, picture);
            // Half of each side is dispatched, one thread for about two by two pixels: 960 by 540
            // needs 60 by 34 groups.
            Dispatch(cmd, fillKernel_, picture.Width >> 1, picture.Height >> 1);
        }
        // Blurs into a target of half the size and back, so the result is again in the picture
        // that gets published.
        if (configs_.enableBlur)
        {
            int width = picture.Width >> 1, height = picture.Height >> 1;
            Take(cmd, down, new() { Width = width, Height = height, Format = GraphicsFormat.R16G16B16A16_SFloat, RandomWrite = true });
            Blur(cmd, picture, new(down), width, height);
            Blur(cmd, new(down), picture, picture.Width, picture.Height);
        }
        cmd.SetGlobalTexture(reflection, picture);
        // Stored with the picture because the camera may have moved by the time that water reads
        // both.
        cmd.SetGlobalMatrix(preVP, both);
        cmd.SetKeyword(Keyword, true);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The keyword is left on after a successful frame, since water early in the next one reads
        // the picture before this pass runs.
        if (!isConfigureSuccess)
            cmd.SetKeyword(Keyword, false);
    }

    public override void OnDispose()
    {
        Shader.DisableKeyword(Keyword);
        ReleaseSSPRRt();
    }

    /// <summary>
    /// Drops both together, so the size check in OnSetup fails and makes a matching pair. Calling
    /// it with nothing held does nothing.
    /// </summary>
    public void ReleaseSSPRRt()
    {
        m_SSPRTex?.Release();
        hashBuffer_?.Dispose();
        (m_SSPRTex, hashBuffer_) = (null, null);
    }

    /// <summary>As it stands on its head in the water.</summary>
    void DrawSky(CommandList cmd, ZWaterSsprVolume water, in ZCameraData camera, ZScriptableRenderer renderer)
    {
        // The same mirroring as in the planar pass, but with the plain projection: only the sky is
        // drawn, so nothing under the water has to be cut off.
        var mirrored = camera.camera.WorldToCamera * ZPlanarReflectionsRenderPass.ReflectMatrix(new Vector4(0, 1, 0, -water.waterHeight.Value));
        var eye = (Vector3)mirrored.Inverse.GetColumn(3);
        cmd.SetRenderTarget(m_SSPRTex, RenderTargetId.None);
        cmd.Clear(ClearFlag.Color, default);
        cmd.SetViewProjection(mirrored, camera.camera.Projection);
        cmd.SetInvertCulling(true);
        cmd.SetGlobalVector(ZShaderPropertyId.worldSpaceCameraPos, eye);
        cmd.DrawMesh(water.mesh.Value!, Matrix4x4.Trs(eye, Quaternion.Euler(0, ZSkyBoxPass.Instance?.AngleY ?? 0, 0), Vector3.One), water.skyMat.Value!, 0, 0);
        // From here on the mirrored state is taken back, as the kernels and later passes work with
        // the real camera.
        cmd.SetGlobalVector(ZShaderPropertyId.worldSpaceCameraPos, camera.camera.Transform.Position);
        cmd.SetInvertCulling(false);
        ZScriptableRenderer.SetCameraMatrices(cmd, camera, setInverseMatrices: false);
        renderer.BindCamera(cmd);
    }

    void Blur(CommandList cmd, RenderTargetId from, RenderTargetId to, int width, int height)
    {
        // The size sent is that of the target, not of the source, and the dispatch covers the same
        // pixels.
        cmd.SetComputeVector(ssprCompute_!, texelSize, new(1f / width, 1f / height, width, height));
        cmd.SetComputeTexture(ssprCompute_!, blurKernel_, ZShaderPropertyId.sourceTex, from);
        cmd.SetComputeTexture(ssprCompute_!, blurKernel_, target, to);
        Dispatch(cmd, blurKernel_, width, height);
    }

    /// <summary>
    /// Rounds up, so that a last partial group is not lost: 540 rows give 547 / 8 = 68 groups,
    /// where plain division would give 67 and leave out the last four rows.
    /// </summary>
    void Dispatch(CommandList cmd, int kernel, int width, int height) =>
        cmd.Dispatch(ssprCompute_!, kernel, (width + SHADER_NUMTHREAD_X - 1) / SHADER_NUMTHREAD_X, (height + SHADER_NUMTHREAD_Y - 1) / SHADER_NUMTHREAD_Y, 1);

    static int Id(string name) => Shader.PropertyId(name);
}
