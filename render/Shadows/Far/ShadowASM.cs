/*
 * Keeps an atlas of depth tiles, one slice each, and the textures that tell shaders which slice
 * holds which square of land. Each frame needs Update, PrepareRender and Render in this order: the
 * first settles the sun's direction, the second picks one tile and its camera, the third draws it
 * and publishes the globals. Two frustums, one in use and one in preparation, share the cache and
 * the atlas, and change places when the fade is over.
 */
namespace Halvor.Rendering;

/// <summary>
/// The sun's far shadows for one choice of settings. A frame draws one tile at most; when the sun has moved, tiles for its new place
/// are drawn behind the scenes and fade in over the old ones.
/// </summary>
sealed class ShadowASM : IDisposable
{
    /// <summary>Cosine of the angle that the sun may move before its shadows follow.</summary>
    const float k_lightDirUpdateThreshold = 0.999f;
    /// <summary>The middle of the land moves by such shares of the range, which the list of tiles can hold exactly, and tiles hold what is not farther from theirs.</summary>
    const float DepthStep = 1f / 16, DepthReach = 0.25f;
    /// <summary>
    /// Depth is linear in an orthographic view, so over a range of 2000 m 16 bits give steps of
    /// about 3 cm.
    /// </summary>
    const int DepthBits = 16;

    static readonly int depthId = Shader.PropertyId("_ASMShadowDepthTexture"), demId = Shader.PropertyId("_ASMShadowDEMTexture"), toIndex = Shader.PropertyId("_ASMIndexTexMat"),
        toNextIndex = Shader.PropertyId("_ASMPreIndexTexMat"), index = Shader.PropertyId("_ASMIndirectionTexture"), nextIndex = Shader.PropertyId("_ASMPreIndirectionTexture"),
        nextLevels = Shader.PropertyId("_ASMLodClampTexture"), warp = Shader.PropertyId("_ASMReceiverWarp"), nextWarp = Shader.PropertyId("_ASMPreReceiverWarp"),
        search = Shader.PropertyId("_ASMBlockerSearch"), nextSearch = Shader.PropertyId("_ASMPreBlockerSearch"), crossFade = Shader.PropertyId("_ASMEnableCrossFade"), misc = Shader.PropertyId("_ASMMiscData");

    readonly ShadowASMPass.Setting settings;
    readonly ShadowTiledCache cache_;
    readonly RenderTexture depthAtlas_;
    readonly RenderTexture? demAtlas_;
    readonly Plane[] planes = new Plane[6];
    ShadowFrustum longRangeShadows_, longRangePreRender_;
    /// <summary>
    /// The tile of this frame, or null if there is nothing to draw; PrepareRender sets it for
    /// Render.
    /// </summary>
    ShadowTiledCacheEntry? batch;
    int terrainView = -1;
    float middle;
    /// <summary>
    /// True once the set in preparation has had no new tile waiting; a restart or a swap clears it.
    /// </summary>
    bool preRenderDone_;

    public ShadowASM(ShadowASMPass.Setting settings)
    {
        (this.settings, cache_) = (settings, new(settings.ASMAtlasSlice));
        (longRangeShadows_, longRangePreRender_) = (new(settings, cache_), new(settings, cache_));
        // The cache is made with the same number of slices, so a tile's TextureIndex is its slice
        // here and in the DEM atlas.
        depthAtlas_ = ZShadowUtils.CreateShadowTextureArray("_ASMShadowDepthTexture", settings.ASMTileSize, settings.ASMTileSize, DepthBits, settings.ASMAtlasSlice);
        if (!settings.UsesDEM)
            return;
        demAtlas_ = new RenderTexture(new RenderTextureDescriptor
        {
            Width = settings.ASMDEMTileSize, Height = settings.ASMDEMTileSize, Slices = settings.ASMAtlasSlice, Dimension = TextureDimension.Tex2DArray, Format = GraphicsFormat.R32_SFloat, Samples = 1,
        }) { Name = "_ASMShadowDEMTexture" };
        demAtlas_.Create();
    }

    public void Dispose()
    {
        longRangeShadows_.Dispose();
        longRangePreRender_.Dispose();
        depthAtlas_.Release();
        demAtlas_?.Release();
    }

    /// <summary>
    /// Both sets show the same land under different suns, so a change concerns both.
    /// </summary>
    public void UpdateTile(Bounds box)
    {
        cache_.UpdateTiles(longRangeShadows_, box);
        cache_.UpdateTiles(longRangePreRender_, box);
    }

    /// <summary>Follows the sun.</summary>
    public void Update(Quaternion light, bool forceUpdate)
    {
        cache_.Tick(Time.DeltaTime);
        // On the first call or when forced, the set in use begins anew at once and a set in
        // preparation is dropped, without any fade.
        if (!longRangeShadows_.IsValid || forceUpdate)
        {
            longRangeShadows_.Set(light);
            longRangePreRender_.Reset();
            preRenderDone_ = false;
        }
        else if (!longRangePreRender_.IsValid)
        {
            // The threshold is about 2.6 degrees: a turn of 2 gives 0.9994 and changes nothing,
            // one of 3 gives 0.9986 and starts a new set. While a set is in preparation this is
            // not asked, so further turns wait until the swap.
            if (Vector3.Dot(light * Vector3.Forward, longRangeShadows_.LightDir) < k_lightDirUpdateThreshold)
                (settings.ASMEnableFade ? longRangePreRender_ : longRangeShadows_).Set(light);
        }
        else if (preRenderDone_ && cache_.IsFadeInFinished(longRangePreRender_))
        {
            (longRangeShadows_, longRangePreRender_) = (longRangePreRender_, longRangeShadows_);
            // After the swap this is the old set. Resetting it before the swap would throw away
            // the tiles that have just faded in.
            longRangePreRender_.Reset();
            preRenderDone_ = false;
        }
        // Tiles keep the direction they were drawn with while the sun moves on, so both sets are
        // told its present one in each frame.
        longRangeShadows_.UpdateWarpVector(light * Vector3.Forward);
        longRangePreRender_.UpdateWarpVector(light * Vector3.Forward);
    }

    /// <summary>Finds out which tile is drawn: first new ones, then those of the sun's new place, and last what has changed.</summary>
    public void PrepareRender(Camera camera)
    {
        longRangeShadows_.CreateTiles(camera, longRangePreRender_);
        longRangePreRender_.CreateTiles(camera, longRangeShadows_);
        var step = settings.ASMTileFarPlane * DepthStep;
        // With a range of 2000 m the step is 125 m: a camera at 300 along the light gives 250.
        // Small moves of the camera thus leave the value as it is.
        middle = MathF.Round(longRangeShadows_.LightRotMat.MultiplyPoint3x4(camera.Transform.Position).Z / step) * step;
        // Has to come before the tiles are picked, so that those it touches can be chosen as
        // changed ones in the same frame.
        Renew(longRangeShadows_);
        batch = cache_.Next(longRangeShadows_, isNew: true);
        if (batch is null && longRangePreRender_.IsValid)
        {
            batch = cache_.Next(longRangePreRender_, isNew: true);
            // Reached only when the set in use has no new tile waiting either. Once true it stays
            // so, even if the camera's moves bring new tiles later.
            preRenderDone_ |= batch is null;
        }
        batch ??= cache_.Next(longRangeShadows_, isNew: false);
        if (batch is null)
            return;
        // The scale makes room for the rim: 256 / 240 texels lets a square of 128 m be seen over
        // about 136.5 m, which leaves 8 texels on each side.
        batch.RenderCamera = ShadowCamera.CalcCamera(batch.Box, middle, batch.Frustum!.Light, settings.ASMTileFarPlane, (float)settings.ASMTileSize / settings.ASMBorderlessTileSize);
        terrainView = ZTerrainGpuComputePass.Runs ? ZTerrainGpuBuilder.Instance.AddShadowCullMVP(batch.RenderCamera.MvpMat) : -1;
    }

    public void Render(CommandList cmd, in ZRenderingData renderingData, Material? material)
    {
        if (batch is not null)
        {
            RenderTile(cmd, batch, renderingData);
            // Only the largest squares get a DEM, made from the depth that was drawn just before.
            if (demAtlas_ is not null && batch.Refinement == 0)
                RenderDEM(cmd, batch, material!);
            // Must precede BuildTextures, which lists ready tiles only; so the new tile can be
            // used in this very frame.
            batch.MarkReady();
            ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
        }
        cmd.SetGlobalTexture(depthId, depthAtlas_);
        cmd.SetGlobalTexture(demId, demAtlas_);
        // Sets IndexTexMat as well, so the matrix may be read only after this call.
        longRangeShadows_.BuildTextures(middle, isPreRender: false);
        cmd.SetGlobalTexture(index, longRangeShadows_.IndirectionTexture);
        cmd.SetGlobalMatrix(toIndex, longRangeShadows_.IndexTexMat);
        cmd.SetGlobalVector(warp, longRangeShadows_.ReceiverWarp);
        cmd.SetGlobalVector(search, longRangeShadows_.BlockerSearch);
        cmd.SetGlobalFloat(crossFade, longRangePreRender_.IsValid ? 1 : 0);
        if (longRangePreRender_.IsValid)
            longRangePreRender_.BuildTextures(middle, isPreRender: true);
        cmd.SetGlobalTexture(nextIndex, longRangePreRender_.IndirectionTexture);
        cmd.SetGlobalTexture(nextLevels, longRangePreRender_.LodClampTexture);
        cmd.SetGlobalMatrix(toNextIndex, longRangePreRender_.IndexTexMat);
        cmd.SetGlobalVector(nextWarp, longRangePreRender_.ReceiverWarp);
        cmd.SetGlobalVector(nextSearch, longRangePreRender_.BlockerSearch);
    }

    /// <summary>Tiles that were drawn when the camera was elsewhere along the light may not hold the land that it sees now.</summary>
    void Renew(ShadowFrustum frustum)
    {
        // A tile's camera stands 0.3 of the range beyond the middle it was drawn for, so
        // subtracting that gives the middle back; the number must match ShadowCamera.Beyond. With
        // 2000 m the limit is 500: a tile drawn for 250 is kept at 750 and touched at 875.
        foreach (var item in cache_.ReadyTiles.Items)
            if (ReferenceEquals(item.Value.Frustum, frustum) && MathF.Abs(Vector3.Dot(item.Value.RenderCamera.Position, frustum.LightDir) - 0.3f * settings.ASMTileFarPlane - middle) > DepthReach * settings.ASMTileFarPlane)
                item.Value.Touch();
    }

    void RenderTile(CommandList cmd, ShadowTiledCacheEntry tile, in ZRenderingData renderingData)
    {
        var camera = tile.RenderCamera;
        FrustumPlanes.Of(camera.MvpMat, planes);
        // What stands between a square and the sun casts its shadow, however far it is.
        var split = new ShadowSplitData { PlaneCount = 4, CascadeBlend = 1 };
        for (var i = 0; i < split.PlaneCount; i++)
            split.SetPlane(i, planes[i]);
        cmd.SetRenderTarget(new RenderTargetId(depthAtlas_, 0, tile.TextureIndex));
        ZShadowUtils.SetupShadowCasterConstantBuffer(cmd, renderingData.lightData.MainLight!.Value, default);
        // From here on the name hides the field: these are the drawing settings, not those of the
        // tiles.
        var settings = new ShadowDrawingSettings(renderingData.cullResults, renderingData.lightData.mainLightIndex, CullingProjection.Orthographic) { Split = split };
        ZShadowUtils.RenderShadowSliceNoOffset(cmd, settings, camera.Projection, camera.WorldToCamera, terrainView);
    }

    void RenderDEM(CommandList cmd, ShadowTiledCacheEntry tile, Material material)
    {
        // The shader reads the depth atlas here, before Render binds it for everyone else.
        cmd.SetGlobalTexture(depthId, depthAtlas_);
        cmd.SetGlobalVector(misc, new Vector4(1f / settings.ASMDEMTileSize, 1f / settings.ASMDEMTileSize, tile.TextureIndex, settings.ASMDemExpansion));
        cmd.SetRenderTarget(new RenderTargetId(demAtlas_, 0, tile.TextureIndex), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material, 0);
    }
}
