/*
 * Keeps the buffers and the compute shader that turn a coarse division of the ground into lists of
 * mesh pieces, and draws those lists indirectly. In a frame, light views are registered with
 * AddShadowCullMVP, DispatchLod uploads the nodes, DispatchCull and DispatchShadowCull fill one
 * list per slice or light view, and Draw, DrawBounds and DrawShadow use them. OnFrameClearUp then
 * ends the validity of the results but keeps the buffers for the next frame. Init must come before
 * any dispatch, and UnInit releases everything that it and the dispatches made.
 */
namespace Halvor.Rendering;

/// <summary>
/// Lets the graphics device choose the pieces of ground that a view shows, out of a square round the middle of the world. The
/// processor only says how finely each part is drawn; it never learns what is seen.
/// </summary>
public sealed partial class ZTerrainGpuBuilder
{
    /// <summary>
    /// The sizes depend on each other: 4 nodes a side at level 3 halve three times, which makes 4 *
    /// 8 = 32 sectors a side at level 0, the size of the level map. The division begins with 16
    /// nodes and each split adds 3, so 64 nodes allow 16 splits. The two strides are bytes per
    /// entry and must match the shader's structures.
    /// </summary>
    public const int MAX_LOD = 3, MAX_LOD_NODE_COUNT = 4, MAX_NODE_BUFFER_SIZE = 64, LOD_MAP_SIZE = 32, PATCH_STRIP_SIZE = 28, PATCH_BOUNDS_SIZE = 40, MAX_SHADOW_BUFFER_COUNT = 32;

    /// <summary>
    /// An indirect draw reads five words for a part of a mesh: index count, instance count, first
    /// index, base vertex and first instance. InstanceCount is the second word's place in bytes.
    /// </summary>
    const int MostPatches = 4096, WordsOfArguments = 5, InstanceCount = sizeof(uint);
    const float MOVE_DISTANCE = 4;

    static readonly int lodMap = Shader.PropertyId("_LodMap"), planesId = Shader.PropertyId("_CameraFrustumPlanes"), nodeList = Shader.PropertyId("_FinalNodeList"),
        world = Shader.PropertyId("_WorldLodParams"), sliceId = Shader.PropertyId("_HeightMapIndex"), patchList = Shader.PropertyId("_CulledPatchList"),
        redundance = Shader.PropertyId("_BoundsHeightRedundance"), loadBounds = Shader.PropertyId("g_LoadTerrainBounds"), drawnList = Shader.PropertyId("_PatchList"),
        boundsList = Shader.PropertyId("_PatchBoundsList"), drawnBounds = Shader.PropertyId("_BoundsList"), patchInfo = Shader.PropertyId("_TerrainPatchInfo");
    static ZTerrainGpuBuilder? instance;

    /// <summary>Pieces that one view shows, and how often each part of a mesh is drawn for them.</summary>
    sealed class PatchList(Mesh drawn, int stride = PATCH_STRIP_SIZE) : IDisposable
    {
        /// <summary>
        /// The shader appends to this buffer and its hidden counter goes on from where it stood, so
        /// it must be reset before each dispatch.
        /// </summary>
        public ComputeBuffer Patches { get; } = new(MostPatches, stride, BufferKind.Append);
        public ComputeBuffer Arguments { get; } = MakeArguments(drawn);

        static ComputeBuffer MakeArguments(Mesh drawn)
        {
            // Parts lie one after another in the index buffer, so first is a running sum. A patch
            // of 16 x 16 cells has 1536 triangle indices and 1600 edge indices: words 0 and 2
            // become 1536 and 0, words 5 and 7 become 1600 and 1536. The other words stay zero,
            // and Count fills in the instances later.
            var (words, first) = (new uint[drawn.SubMeshCount * WordsOfArguments], 0u);
            for (var part = 0; part < drawn.SubMeshCount; part++)
            {
                (words[part * WordsOfArguments], words[part * WordsOfArguments + 2]) = (drawn.IndexCount(part), first);
                first += drawn.IndexCount(part);
            }
            var buffer = new ComputeBuffer(words.Length, sizeof(uint), BufferKind.IndirectArgs);
            buffer.SetData<uint>(words);
            return buffer;
        }

        /// <summary>
        /// Copies the counter on the device, so the processor needn't wait for it. For part 1 it
        /// lands at byte 20 + 4 = 24. Must be recorded after the dispatch that fills the list.
        /// </summary>
        public void Count(CommandList cmd, int part) => cmd.CopyCounter(Patches, Arguments, OffsetOf(part) + InstanceCount);
        public static int OffsetOf(int part) => part * WordsOfArguments * sizeof(uint);

        public void Dispose()
        {
            Patches.Dispose();
            Arguments.Dispose();
        }
    }

    /// <summary>
    /// The first two are indexed by slice, the third by the number of a light's view. Init makes
    /// the lists in seen; the others are made when first needed and then reused until UnInit.
    /// </summary>
    readonly PatchList?[] seen = new PatchList?[TerrainVTMgr.MostSlices], boxes = new PatchList?[TerrainVTMgr.MostSlices], shadowing = new PatchList?[MAX_SHADOW_BUFFER_COUNT];
    readonly bool[] patchComputeSuccess_ = new bool[TerrainVTMgr.MostSlices];
    readonly List<Matrix4x4> shadowCullMVPs_ = new(MAX_SHADOW_BUFFER_COUNT);
    /// <summary>
    /// Scratch space that each view overwrites before its own Cull.
    /// </summary>
    readonly Plane[] frustumPlanes_ = new Plane[6];
    readonly Vector4[] frustumPlanesV4_ = new Vector4[6];
    ComputeShader? cs_;
    ComputeBuffer? finalNodeListBuffer_;
    Texture2D? lodMap_;
    float worldSize, gridSize;
    int finalNodeCount_;

    public static ZTerrainGpuBuilder Instance => instance ??= new();

    public Mesh? PatchMesh { get; private set; }

    /// <summary>The pieces of a slice of the ground that this frame's camera sees are known.</summary>
    public bool IsPatchComputeSuccess(int index) => patchComputeSuccess_[index];

    public void Init(ComputeShader cs, float size, float sizePerGrid, int gridCount)
    {
        // Releases what an earlier Init made, so this may be called again with other sizes. It
        // also clears the shader, which is why the fields are set afterwards.
        UnInit();
        (cs_, gridSize) = (cs, sizePerGrid);
        // A size of 2048 with cells of 0.5 gives a side of 2048 metres, so 512 for a node of the
        // coarsest level and 64 for the finest. Cover also forces a new selection, even if the
        // centre hasn't moved.
        Cover(size * 2 * sizePerGrid);
        PatchMesh = ZTerrainGpuUtils.CreatePlaneMesh(gridCount, sizePerGrid);
        lodMap_ = new(LOD_MAP_SIZE, LOD_MAP_SIZE, GraphicsFormat.R8_UInt) { Name = "terrain levels" };
        // Three ints per entry, in the order X, Y, Lod of Node.
        finalNodeListBuffer_ = new(MAX_NODE_BUFFER_SIZE, 3 * sizeof(int));
        for (var i = 0; i < seen.Length; i++)
            seen[i] = new(PatchMesh);
    }

    public void UnInit()
    {
        foreach (var list in (ReadOnlySpan<PatchList?[]>)[seen, boxes, shadowing])
            for (var i = 0; i < list.Length; i++)
            {
                list[i]?.Dispose();
                list[i] = null;
            }
        finalNodeListBuffer_?.Dispose();
        foreach (var made in (ReadOnlySpan<VeltObject?>)[PatchMesh, lodMap_])
            if (made is not null)
                VeltObject.Destroy(made);
        (finalNodeListBuffer_, PatchMesh, lodMap_, cs_, finalNodeCount_) = (null, null, null, null, 0);
        // Without this a success flag could outlive its list, and Draw would reach for one that is
        // gone.
        OnFrameClearUp();
    }

    /// <summary>Divides the ground round a place.</summary>
    public void DispatchLod(CommandList cmd, Vector3 centerPos, TerrainGpuSettings settings)
    {
        // While the centre stays within 4 metres, the earlier upload and bindings remain in use;
        // Cull does not bind them itself. For the same reason a changed distanceEvaluation takes
        // effect at the next selection.
        if (!Select(centerPos, settings.distanceEvaluation))
            return;
        // Uploads the whole array, with old entries behind the chosen nodes. Cull starts as many
        // groups as there are valid nodes.
        finalNodeListBuffer_!.SetData<Node>(finalNodeList_);
        lodMap_!.SetPixels<byte>(lodOfSector);
        lodMap_.Apply(updateMips: false);
        cmd.SetComputeBuffer(cs_!, 0, nodeList, finalNodeListBuffer_);
        cmd.SetComputeTexture(cs_!, 0, lodMap, lodMap_);
        cmd.SetComputeVector(cs_!, world, new(worldSize, gridSize, 0));
    }

    /// <summary>Finds what a camera sees of a slice of the ground.</summary>
    public void DispatchCull(CommandList cmd, Camera camera, int index, TerrainGpuSettings settings)
    {
        FrustumPlanes.Of(camera, frustumPlanes_);
        // Hiding by depth needs the setting and a depth pyramid that exists, is active and shows
        // the world. Otherwise the frustum alone decides.
        var hides = settings.hizCullEnabled && ZHizMapPass.IsRuntimeActive && ZHizMapPass.IsHizMapCreated && ZHizMapPass.ShowsWorld;
        if (hides)
            ZHizMap.Instance.Bind(cmd, cs_!, 0, settings.hizDepthBias);
        if (settings.patchBoundsDebug)
        {
            // The box list goes beside the normal one. Cull resets just the list it is given, so
            // this one is bound and reset here, before the dispatch, and counted after it.
            var list = boxes[index] ??= new(ShadowCacheUtils.volumeCube, PATCH_BOUNDS_SIZE);
            cmd.SetComputeBuffer(cs_!, 0, boundsList, list.Patches);
            cmd.SetCounter(list.Patches, 0);
        }
        Cull(cmd, seen[index]!, index, hides, settings, settings.patchBoundsDebug);
        if (settings.patchBoundsDebug)
            boxes[index]!.Count(cmd, 0);
        // Edges are a part of the mesh with draw arguments of their own, and Cull fills in the
        // count of part 0 alone.
        if (settings.showWireFrame)
            seen[index]!.Count(cmd, ZTerrainGpuUtils.WireFrame);
        patchComputeSuccess_[index] = true;
    }

    /// <summary>Finds what lies in each registered view of a light.</summary>
    public void DispatchShadowCull(CommandList cmd, TerrainGpuSettings settings)
    {
        // The position in the list is the number that AddShadowCullMVP returned, and shadowing
        // uses the same one.
        for (var i = 0; i < shadowCullMVPs_.Count; i++)
        {
            // The plane replaced below has a zero normal and a distance of 1, so it yields 1 for
            // each point and rejects nothing.
            FrustumPlanes.Of(shadowCullMVPs_[i], frustumPlanes_);
            // What stands between the view and the light casts its shadow too.
            frustumPlanes_[4] = new(Vector3.Zero, 1);
            // Light views take their ground from slice 0. The depth pyramid is left out because
            // ground hidden from the camera can still cast a shadow into view.
            Cull(cmd, shadowing[i] ??= new(PatchMesh!), 0, hides: false, settings);
        }
    }

    void Cull(CommandList cmd, PatchList into, int slice, bool hides, TerrainGpuSettings settings, bool listsBounds = false)
    {
        for (var i = 0; i < frustumPlanes_.Length; i++)
        {
            // Assigning the normal replaces the whole vector, so the distance has to be written
            // after it.
            frustumPlanesV4_[i] = frustumPlanes_[i].Normal;
            frustumPlanesV4_[i].W = frustumPlanes_[i].Distance;
        }
        cmd.SetComputeVectors(cs_!, planesId, frustumPlanesV4_);
        // All four keywords are set each time, since the shader is shared and would otherwise keep
        // the choice of the previous view.
        cmd.SetKeyword(cs_!, cs_!.Keyword("TERRAIN_HIZ_CULL"), hides);
        cmd.SetKeyword(cs_!, cs_!.Keyword("TERRAIN_DISABLE_FRUS_CULL"), !settings.frustumCullEnabled);
        cmd.SetKeyword(cs_!, cs_!.Keyword("TERRAIN_ENABLE_SEAMLESS"), settings.seamLess);
        cmd.SetKeyword(cs_!, cs_!.Keyword("TERRAIN_BOUNDS_DEBUG"), listsBounds);
        cmd.SetComputeVector(cs_!, loadBounds, TerrainVTMgr.Instance.LoadTerrainSizes[slice]);
        cmd.SetComputeInt(cs_!, sliceId, slice);
        cmd.SetComputeFloat(cs_!, redundance, settings.boundsHeightRedundance);
        cmd.SetComputeBuffer(cs_!, 0, patchList, into.Patches);
        cmd.SetCounter(into.Patches, 0);
        // One group for each chosen node. The counter is reset before and copied after; in another
        // order the draw would use a wrong number of pieces.
        cmd.Dispatch(cs_!, 0, finalNodeCount_, 1, 1);
        into.Count(cmd, 0);
    }

    /// <summary>Before this frame's ground is chosen.</summary>
    /// <returns>The number to draw the view with, -1 when there are too many.</returns>
    public int AddShadowCullMVP(Matrix4x4 mvp)
    {
        // Each view needs a list of its own, and shadowing has room for 32. The returned number
        // counts from 0 and holds until OnFrameClearUp; a view added after DispatchShadowCull has
        // no pieces from this frame.
        if (shadowCullMVPs_.Count == MAX_SHADOW_BUFFER_COUNT)
        {
            ZDebug.LogError("too much shadow draw by gpu terrain");
            return -1;
        }
        shadowCullMVPs_.Add(mvp);
        return shadowCullMVPs_.Count - 1;
    }

    /// <summary>Draws the ground into the bound shadow map.</summary>
    public void DrawShadow(CommandList cmd, int shadowBufferIndex)
    {
        // As an unsigned number -1 becomes huge, so one comparison rejects both it and views that
        // are not registered. The material belongs to the draw pass; without that pass the ground
        // casts no shadow. Pass 1 of the material is used here, pass 0 for the visible ground.
        if ((uint)shadowBufferIndex < (uint)shadowCullMVPs_.Count && shadowing[shadowBufferIndex] is { } list && ZTerrainGpuDrawPass.Instance?.TerrainMaterial is { } material)
            Draw(cmd, list, 0, material, 1);
    }

    /// <param name="part">Of <see cref="PatchMesh"/>.</param>
    public void Draw(CommandList cmd, int slice, Material material, int part = 0) => Draw(cmd, seen[slice]!, slice, material, 0, part);

    /// <summary>Draws the boxes that the pieces are thought to fill.</summary>
    public void DrawBounds(CommandList cmd, int slice, Material material)
    {
        // The list exists once DispatchCull has run for this slice with patchBoundsDebug on.
        if (boxes[slice] is not { } list)
            return;
        cmd.SetGlobalBuffer(drawnBounds, list.Patches);
        cmd.DrawMeshIndirect(ShadowCacheUtils.volumeCube, 0, material, 0, list.Arguments);
    }

    void Draw(CommandList cmd, PatchList list, int slice, Material material, int pass, int part = 0)
    {
        cmd.SetGlobalInt(sliceId, slice);
        cmd.SetGlobalVector(loadBounds, TerrainVTMgr.Instance.LoadTerrainSizes[slice]);
        cmd.SetGlobalVector(patchInfo, new(ZTerrainGpuComputePass.PATCH_MESH_GRID_COUNT, gridSize));
        cmd.SetGlobalBuffer(drawnList, list.Patches);
        // The device reads the instance count from the arguments, at 20 bytes further for each
        // part, so the processor never knows how many pieces are drawn.
        cmd.DrawMeshIndirect(PatchMesh!, part, material, pass, list.Arguments, PatchList.OffsetOf(part));
    }

    public void OnFrameClearUp()
    {
        Array.Clear(patchComputeSuccess_);
        shadowCullMVPs_.Clear();
    }
}
