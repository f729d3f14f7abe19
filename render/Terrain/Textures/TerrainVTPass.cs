using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>
/// Keeps pictures of the ground from above, in squares round the player, or round a camera far from him, of which each is four times as wide as the one before.
/// What draws the ground then needs one look at them, however many layers the ground has.
/// </summary>
public sealed class TerrainVTPass : ZScriptableRendererPassSingleton<TerrainVTPass>
{
    const int MostRings = 8;
    const float Growth = 4;

    static readonly int ringId = Shader.PropertyId("_TerrainVTRing"), rings = Shader.PropertyId("g_TerrainVTLod"), ringCount = Shader.PropertyId("g_TerrainVTLodCount"),
        colors = Shader.PropertyId("g_TerrainColorVT"), normals = Shader.PropertyId("g_TerrainNormalVT"), heightMaps = Shader.PropertyId("g_TerrainHeightMaps"),
        holeMaps = Shader.PropertyId("g_TerrainHoleMaps"), bounds = Shader.PropertyId("g_TerrainHeightBounds"), heights = Shader.PropertyId("g_TerrainVTYInfo");

    static Mesh square => field ??= TerrainVTTools.GenerateMesh(1, 1, Vector2.One);

    [SerializeField] int m_LodCount = 5;
    [SerializeField] int ColorRTSize = 1024;
    [SerializeField] float CenterSize = 32;
    [SerializeField] int HeightRTSize = 256;
    [SerializeField] float HeightCenterSize = 256;
    [SerializeField] bool m_NeedNormal;
    // Middle to the east and to the north, and the side.
    readonly Vector4[] m_LodPositions = new Vector4[MostRings];
    VirtualTextureAtlas? vtAtlas_;
    bool refreshAll_;
    int coarseness_;

    /// <summary>Metres that the finest picture covers.</summary>
    public float VTCenterSize { get => CenterSize; set => (CenterSize, refreshAll_) = (value, true); }
    /// <summary>Texels along a side of each picture.</summary>
    public int ColorRTResolution { get => ColorRTSize; set => ColorRTSize = value; }
    public float VTHeightCenterSize { get => HeightCenterSize; set => HeightCenterSize = value; }
    public int HeightRTResolution { get => HeightRTSize; set => HeightRTSize = value; }
    public bool NeedNormal { get => m_NeedNormal; set => m_NeedNormal = value; }
    public Shader TerrainVTGenerateShader => SerializedMaterials[0]!.Shader;

    /// <summary>Heights of the whole scene, and where its ground has holes. They belong to who sets them.</summary>
    public Texture? HeightMaps { get; set; }
    public Texture? HoleMaps { get; set; }
    /// <summary>What the maps cover: west, south, width and depth.</summary>
    public Vector4 TerrainBounds { get; set; }

    public static bool HasTerrain => TerrainVTMgr.Instance.TerrainInfoList.Count > 0;

    public override bool OnInitialize() => CheckMaterial("Farshore/TerrainVT/TerrainVTGenerator");

    /// <param name="ground">As the piece would be drawn by itself.</param>
    public void AddTerrain(Transform terrainTrans, Vector2 terrainSize, Material ground, int slicedIdx)
    {
        TerrainVTMgr.Instance.AddTerrain(new(terrainTrans, terrainSize, new Material(ground) { Shader = TerrainVTGenerateShader }, slicedIdx));
        RefreshAll();
    }

    public void RemoveTerrain(Transform terrainTrans) => refreshAll_ |= TerrainVTMgr.Instance.RemoveTerrain(terrainTrans);

    public void RefreshAll() => refreshAll_ = true;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (!HasTerrain)
            OnDispose();
        return HasTerrain;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var ground = TerrainVTMgr.Instance;
        var slices = Math.Clamp(ground.SliceCount, 1, TerrainVTMgr.MostSlices);
        m_LodCount = Math.Clamp(m_LodCount, 1, MostRings);
        if (vtAtlas_ is null || vtAtlas_.Size != ColorRTSize || vtAtlas_.Rings != m_LodCount || vtAtlas_.Slices != slices)
        {
            vtAtlas_?.Clear();
            vtAtlas_ = new(ColorRTSize, m_LodCount, slices);
            refreshAll_ = true;
        }
        var coarseness = 0;
        foreach (var terrain in ground.TerrainInfoList)
            coarseness += terrain.Coarseness;
        refreshAll_ |= coarseness != coarseness_;
        coarseness_ = coarseness;
        cmd.SetGlobalInt(ringCount, m_LodCount);
        cmd.SetGlobalTexture(colors, vtAtlas_.ColorRT);
        cmd.SetGlobalTexture(normals, vtAtlas_.NormalRT);
        cmd.SetGlobalTexture(heightMaps, HeightMaps);
        cmd.SetGlobalTexture(holeMaps, HoleMaps);
        cmd.SetGlobalVector(bounds, TerrainBounds);
        cmd.SetGlobalVector(heights, new(ground.HeightScale, ground.HeightBaseY));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var middle = Middle(GameContext.SceneCenterPos, Camera.Main?.Transform.Position ?? GameContext.SceneCenterPos);
        for (var ring = 0; ring < m_LodCount; ring++)
            if (Follow(ref m_LodPositions[ring], MathF.Pow(Growth, ring), middle))
                for (var slice = 0; slice < vtAtlas_!.Slices; slice++)
                    Draw(cmd, ring, slice);
        cmd.SetGlobalVectors(rings, m_LodPositions);
        refreshAll_ = false;
    }

    /// <summary>The player, while the finest picture reaches from there to the eye.</summary>
    Vector3 Middle(Vector3 player, Vector3 eye) => MathF.Max(MathF.Abs(eye.X - player.X), MathF.Abs(eye.Z - player.Z)) < CenterSize / 2 ? player : eye;

    /// <summary>A ring moves by whole texels, and only when what it follows has left the middle half of it.</summary>
    bool Follow(ref Vector4 ring, float scale, Vector3 middle)
    {
        var (side, step) = (scale * CenterSize, scale * StepOf(CenterSize, ColorRTSize));
        float x = MathF.Floor(middle.X / step) * step, z = MathF.Floor(middle.Z / step) * step;
        if (!refreshAll_ && MathF.Max(MathF.Abs(x - ring.X), MathF.Abs(z - ring.Z)) <= side / Growth)
            return false;
        ring = new(x, 0, z, side);
        return true;
    }

    /// <summary>Texels of the finest ring that make at least a metre.</summary>
    internal static float StepOf(float side, int texels)
    {
        var step = side / (texels - 2);
        while (step < 1)
            step *= 2;
        return step;
    }

    void Draw(CommandList cmd, int ring, int slice)
    {
        var place = m_LodPositions[ring];
        var side = place.W;
        cmd.SetRenderTargets(vtAtlas_!.TargetsOf(ring, slice), RenderTargetId.None);
        cmd.Clear(ClearFlag.Color, default);
        // A texel on each side lies beyond the square, for filters.
        cmd.SetGlobalVector(ringId, new(place.X, place.Z, 2 * (1 - 2f / ColorRTSize) / side));
        var area = new Rect(place.X - side / 2, place.Z - side / 2, side, side);
        foreach (var terrain in TerrainVTMgr.Instance.TerrainInfoList)
            if (terrain.SlicedIndex == slice && terrain.TerrainTrans && terrain.TerrainTrans.Scenode.ActiveInHierarchy && terrain.Overlaps(area))
                cmd.DrawMesh(square, Matrix4x4.Trs(terrain.TerrainTrans.Position, Quaternion.Identity, new(terrain.Size.X, 1, terrain.Size.Y)), terrain.Material, 0, 0);
    }

    public override void OnDispose()
    {
        vtAtlas_?.Clear();
        vtAtlas_ = null;
    }
}
