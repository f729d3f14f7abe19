/*
 * Keeps a square of chunks round the eye for one scene. Update drops those out of reach and starts
 * the missing ones as tasks on the thread pool; for loaded data it also fetches a file of placed
 * plants where one exists. CollectBlocks then hands out the blocks in view from whatever is ready,
 * without waiting. Both dictionaries use the same key, and an entry in placed stays only as long
 * as its chunk does.
 */
using ZResource;

namespace Halvor.Rendering;

/// <summary>Lets the plants of one scene grow round the eye.</summary>
/// <param name="isLoaded">The data came from the resources and goes back to them.</param>
sealed class ZVegetationLoader(ZVegetationData data, string sceneName, bool isLoaded)
{
    readonly VegetationGround? ground = data.Ground is { } samples ? new(samples.Bytes) : null;
    readonly Dictionary<int, Task<ZVegetationChunk>> chunks = [];
    readonly Dictionary<int, ZVegetationChunk> placed = [];
    readonly List<int> left = [];
    /// <summary>
    /// No reach is -1, so the first Update gets past its comparison and grows.
    /// </summary>
    int centerX = -1, centerZ = -1, radius = -1;

    public string SceneName => sceneName;

    public bool IsGrown
    {
        get
        {
            foreach (var chunk in chunks.Values)
                if (!chunk.IsCompleted)
                    return false;
            return true;
        }
    }

    /// <summary>
    /// Throws if a chunk has failed, whereas IsGrown counts a failed one as done.
    /// </summary>
    public void WaitForGrowth() => Task.WaitAll(chunks.Values);

    public void Release()
    {
        // Takes back what ZVegetationMgr.Add did with the textures, and has to do so while the
        // data is still held.
        ZVegetationRender.adjustTextureMipmapLevel(data, revert: true);
        var asset = data;
        if (isLoaded)
            ZResLoader.Instance.ReleaseAsset(ref asset);
    }

    public void Update(Vector3 center, int reach)
    {
        var corner = data.ChunkBounds.Min;
        // The clamp lets the centre lie just beyond reach of the grid: with a reach of 1 and 10
        // chunks it runs from -2 to 11, and at -2 the loops below find no column.
        int x = Chunk(center.X - corner.X, data.ChunkWidth), z = Chunk(center.Z - corner.Z, data.ChunkHeight);
        // Called every frame, but there is only work when the eye enters another chunk or the
        // reach changes.
        if ((x, z, reach) == (centerX, centerZ, radius))
            return;
        (centerX, centerZ, radius) = (x, z, reach);
        left.Clear();
        // Undoes the key x + z * width: with a width of 10, key 23 is column 3, row 2.
        foreach (var key in chunks.Keys)
            if (Math.Abs(key % data.ChunkWidth - x) > reach || Math.Abs(key / data.ChunkWidth - z) > reach)
                left.Add(key);
        foreach (var key in left)
        {
            chunks.Remove(key);
            placed.Remove(key);
        }
        for (var row = Math.Max(z - reach, 0); row <= Math.Min(z + reach, data.ChunkHeight - 1); row++)
            for (var column = Math.Max(x - reach, 0); column <= Math.Min(x + reach, data.ChunkWidth - 1); column++)
                Grow(column, row);
        if (EngineHost.WaitsForLoads)
            WaitForGrowth();

        // From far outside no plant is seen, however far that is.
        int Chunk(float way, int count) => Math.Clamp((int)(way / ZVegetationChunk.CHUNK_SIZE), -reach - 1, count + reach);
    }

    /// <summary>The nearest come first, in case that there is no room for all.</summary>
    public void CollectBlocks(in CullingParameters view, Vector3 offset, List<ZVegetationBlock> into)
    {
        // The chunk under the eye goes first, then the placed plants, then the other grown chunks.
        var nearest = centerX + centerZ * data.ChunkWidth;
        if (chunks.TryGetValue(nearest, out var own))
            CollectBlocks(own, view, offset, into);
        foreach (var chunk in placed.Values)
            CollectBlocks(chunk, view, offset, into);
        foreach (var (key, chunk) in chunks)
            if (key != nearest)
                CollectBlocks(chunk, view, offset, into);
    }

    static void CollectBlocks(Task<ZVegetationChunk> chunk, in CullingParameters view, Vector3 offset, List<ZVegetationBlock> into)
    {
        // Chunks still growing or failed are passed over, so Result neither blocks nor throws
        // here.
        if (chunk.IsCompletedSuccessfully)
            CollectBlocks(chunk.Result, view, offset, into);
    }

    static void CollectBlocks(ZVegetationChunk chunk, in CullingParameters view, Vector3 offset, List<ZVegetationBlock> into)
    {
        foreach (var block in chunk.Blocks)
            if (block.Items.Count > 0 && Touches(view, new(block.Bounds.Center + offset, block.Bounds.Size)))
                into.Add(block);
    }

    static bool Touches(in CullingParameters view, in Bounds bounds)
    {
        for (var i = 0; i < view.PlaneCount; i++)
        {
            var plane = view.GetPlane(i);
            var normal = plane.Normal;
            // Adds to the distance of the centre how far the box reaches along the normal. With
            // normal (1, 0, 0) and an extent of 20, a centre at -30 gives -10 and is out, one at
            // -15 gives 5 and stays.
            if (plane.DistanceTo(bounds.Center) + MathF.Abs(normal.X) * bounds.Extents.X + MathF.Abs(normal.Y) * bounds.Extents.Y + MathF.Abs(normal.Z) * bounds.Extents.Z < 0)
                return false;
        }
        return true;
    }

    void Grow(int x, int z)
    {
        var key = x + z * data.ChunkWidth;
        if (chunks.ContainsKey(key))
            return;
        // Entered before it is finished, so that a later Update does not start the same chunk
        // again.
        chunks.Add(key, Task.Run(() => ZVegetationChunk.Grow(data, ground, x, z)));
        if (isLoaded && ZResLoader.Instance.ExistAsset<LoadedText>(AddressOf(key)))
            LoadPlaced(key).Forget();
    }

    string AddressOf(int key) => $"vegetation/{sceneName}/{key}";

    async VeltTask LoadPlaced(int key)
    {
        if (await ZResLoader.Instance.LoadAssetAsync<LoadedText>(AddressOf(key), ZCancelSource.NeverCancelToken, allowFail: true) is not { } file)
            return;
        var loaded = file;
        try
        {
            // The eye may have moved on during the load. Without this check, placed would keep a
            // chunk that Update has already dropped.
            if (chunks.ContainsKey(key))
                placed[key] = ZVegetationChunk.Read(data, loaded.Bytes);
        }
        finally
        {
            // Also reached when Read throws on a damaged file, so that the file is given back
            // either way.
            ZResLoader.Instance.ReleaseAsset(ref loaded);
        }
    }
}
