namespace Halvor.Rendering;

/// <summary>
/// The sun's shadows far beyond the cascades. A frame draws one square of them at most; when the sun has moved, squares for its new
/// place are drawn behind the scenes and fade in over the old ones.
/// </summary>
public sealed class ShadowASMPass : ZScriptableRendererPassSingleton<ShadowASMPass>
{
    const string Keyword = "_ASM_SHADOW";
    const int BorderTexels = 8;
    /// <summary>Cosine of the angle that the sun may move before its shadows follow.</summary>
    const float k_lightDirUpdateThreshold = 0.999f;

    static readonly int atlasId = Shader.PropertyId("_ASMShadowDepthTexture"), toTiles = Shader.PropertyId("_ASMIndexTexMat"), toNextTiles = Shader.PropertyId("_ASMPreIndexTexMat"),
        weightsId = Shader.PropertyId("_ASMTileWeights"), centers = Shader.PropertyId("_ASMMiscData"), parameters = Shader.PropertyId("_ASMParameters01");

    [SerializeField] int ASMTileSize = 256;
    [SerializeField] float ASMLargestTileWorldSize = 128;
    readonly float[] weights = new float[ShadowFrustum.Count * 2];
    readonly Plane[] planes = new Plane[6];
    ShadowFrustum shown = new(0), next = new(ShadowFrustum.Count);
    RenderTexture? atlas;
    ShadowFrustum? from;
    int slot = -1, terrainView = -1;

    /// <summary>The place of everything has changed.</summary>
    public bool ForceUpdate { get; set; }

    /// <summary>Things in the box have come or gone.</summary>
    public void UpdateTiles(Bounds box)
    {
        shown.Update(box);
        next.Update(box);
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (renderer.IsFullScreenUI || !ZHizMapPass.IsFor(cameraData))
            return false;
        cullingParameters.Options |= CullingOptions.ShadowCasters;
        return true;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (renderingData.lightData.MainLight?.Light is not { Shadows: not LightShadowMode.None } light)
        {
            ForceUpdate = true;
            isConfigureSuccess = false;
            return;
        }
        Turn(light.Transform.Rotation);
        var eye = renderingData.cameraData.camera.Transform.Position;
        shown.Follow(eye, Time.DeltaTime);
        if (next.IsValid)
            next.Follow(eye, Time.DeltaTime);
        Choose();
        terrainView = slot >= 0 && ZTerrainGpuComputePass.Runs && from!.Look(slot, Border) is var look ? ZTerrainGpuBuilder.Instance.AddShadowCullMVP(look.Projection * look.View) : -1;
    }

    float Border => 2f * BorderTexels / (ASMTileSize - 2 * BorderTexels);

    void Turn(Quaternion light)
    {
        if (!shown.IsValid || ForceUpdate)
        {
            shown.Set(light, ASMLargestTileWorldSize);
            next.Reset();
            ForceUpdate = false;
        }
        else if (next.IsFinished)
        {
            (shown, next) = (next, shown);
            next.Reset();
        }
        else if (!next.IsValid && Vector3.Dot(light * Vector3.Forward, shown.Direction) < k_lightDirUpdateThreshold)
            next.Set(light, ASMLargestTileWorldSize);
    }

    /// <summary>What is missing comes before what only has to be renewed.</summary>
    void Choose()
    {
        (from, slot) = (shown, shown.Next(changed: false));
        if (slot < 0 && next.IsValid)
            (from, slot) = (next, next.Next(changed: false));
        if (slot < 0)
            (from, slot) = (shown, shown.Next(changed: true));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        atlas ??= ZShadowUtils.CreateShadowTextureArray("_ASMShadowDepthTexture", ASMTileSize, ASMTileSize, 16, ShadowFrustum.Count * 2);
        if (slot >= 0)
            DrawSquare(cmd, renderingData);
        // Weights stand where the slices of each direction are.
        shown.Weights.CopyTo(weights.AsSpan(shown.SliceOf(0)));
        next.Weights.CopyTo(weights.AsSpan(next.SliceOf(0)));
        cmd.SetKeyword(Keyword, true);
        cmd.SetGlobalTexture(atlasId, atlas);
        cmd.SetGlobalFloats(weightsId, weights);
        cmd.SetGlobalMatrix(toTiles, shown.ToTiles);
        cmd.SetGlobalMatrix(toNextTiles, next.IsValid ? next.ToTiles : shown.ToTiles);
        cmd.SetGlobalVector(centers, new(shown.Center.X, shown.Center.Y, next.IsValid ? next.Center.X : 0, next.IsValid ? next.Center.Y : 0));
        cmd.SetGlobalVector(parameters, new(shown.SliceOf(0), next.IsValid ? next.SliceOf(0) : -1, (float)BorderTexels / ASMTileSize, renderingData.lightData.MainLight!.Value.Light!.ShadowStrength));
    }

    void DrawSquare(CommandList cmd, in ZRenderingData renderingData)
    {
        var (view, projection) = from!.Look(slot, Border);
        FrustumPlanes.Of(projection * view, planes);
        // What stands between a square and the sun casts its shadow, however far it is.
        var split = new ShadowSplitData { PlaneCount = 4, CascadeBlend = 1 };
        for (var i = 0; i < split.PlaneCount; i++)
            split.SetPlane(i, planes[i]);
        cmd.SetRenderTarget(new RenderTargetId(atlas, 0, from.SliceOf(slot)));
        ZShadowUtils.SetupShadowCasterConstantBuffer(cmd, renderingData.lightData.MainLight!.Value, default);
        var settings = new ShadowDrawingSettings(renderingData.cullResults, renderingData.lightData.mainLightIndex, CullingProjection.Orthographic) { Split = split };
        ZShadowUtils.RenderShadowSliceNoOffset(cmd, settings, projection, view, terrainView);
        from.Drawn(slot);
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
    }

    public override void OnDispose()
    {
        Shader.DisableKeyword(Keyword);
        atlas?.Release();
        atlas = null;
        ForceUpdate = true;
    }
}
