/*
 * Drives the ground builder once per frame and decides whether ground made from height maps is
 * used at all. OnInitialize sizes the builder, OnSetup rebuilds it if the grid has changed, Draw
 * records the division and the culling, and OnCleanup drops the frame's results.
 * ZTerrainGpuDrawPass and the shadow maps draw from what is recorded here, so they must come after
 * Draw and before OnCleanup.
 */
using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>Finds the pieces of ground that the camera and the sun's shadows need. While it runs no baked meshes are shown.</summary>
public sealed class ZTerrainGpuComputePass : ZScriptableRendererPassSingleton<ZTerrainGpuComputePass>
{
    /// <summary>Cells along a side of a piece.</summary>
    public const int PATCH_MESH_GRID_COUNT = 16;

    [SerializeField] ComputeShader? terrainBuilderCs_;
    [SerializeField] TerrainGpuSettings settings_ = new();
    /// <summary>
    /// Just X is read, as the ground is taken to be square.
    /// </summary>
    [SerializeField] Vector3 worldSize_ = new(2048, 1024, 2048);
    [SerializeField] float meshGridSize_ = 0.5f;
    [SerializeField] bool useBakeMesh_;
    /// <summary>
    /// Set by MeshGridSize and cleared by OnInitialize, so several changes before the next setup
    /// cost one rebuild.
    /// </summary>
    bool isDirty_;

    [field: SerializeField] public float CameraDirOffset { get; private set; } = 5;
    public TerrainGpuSettings Settings => settings_;

    /// <summary>Metres between the finest vertices, as the height maps have them.</summary>
    public float MeshGridSize
    {
        get => meshGridSize_;
        set
        {
            // The |= keeps an earlier change pending even if this value equals the current one.
            isDirty_ |= !Mathf.Approximately(meshGridSize_, value);
            meshGridSize_ = value;
        }
    }

    /// <summary>Some scenes have ground that no height map can show.</summary>
    public bool UseBakeMesh { get => useBakeMesh_ || !GraphicsDevice.SupportsCompute; set => useBakeMesh_ = value; }

    /// <summary>Hides the ground for a while.</summary>
    public bool ForceInvisible { get; set; }

    public override bool OnInitialize()
    {
        if (terrainBuilderCs_ is null)
        {
            ZDebug.LogError("Cannot find terrain builder compute shader");
            return false;
        }
        ZTerrainGpuBuilder.Instance.Init(terrainBuilderCs_, worldSize_.X, meshGridSize_, PATCH_MESH_GRID_COUNT);
        isDirty_ = false;
        return true;
    }

    /// <summary>
    /// Runs is checked before Instance is used, and the height maps must exist, since the pieces
    /// get their height from them.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !UseBakeMesh && !renderer.IsExtendRenderScale && !ZDrawSceneMaskPass.StandsForScene && !ForceInvisible
        && TerrainVTPass.Runs && TerrainVTPass.Instance!.HeightMaps is not null;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Must happen before Draw, because it replaces the buffers. It also forgets the light
        // views registered so far.
        if (isDirty_)
            OnInitialize();
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var builder = ZTerrainGpuBuilder.Instance;
        // Comes first, as both kinds of culling work on the nodes chosen here.
        builder.DispatchLod(cmd, GameContext.SceneCenterPos, settings_);
        // The builder's arrays hold MostSlices entries, so further slices are left out.
        for (var slice = 0; slice < Math.Min(TerrainVTMgr.Instance.SliceCount, TerrainVTMgr.MostSlices); slice++)
            builder.DispatchCull(cmd, renderingData.cameraData.camera, slice, settings_);
        builder.DispatchShadowCull(cmd, settings_);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => ZTerrainGpuBuilder.Instance.OnFrameClearUp();

    public override void OnDispose()
    {
        // The builder itself lives on as a singleton and can be initialized again.
        ZTerrainGpuBuilder.Instance.UnInit();
        ForceInvisible = false;
    }
}
