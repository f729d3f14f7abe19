/*
 * Holds the loaders of the present plants and carries the eye and the quality settings to them and
 * to the renderer. Preload fetches a scene's data and adds a loader, Update lets that grow round
 * the last known eye, and PreCull renews the eye and the list of blocks in view. Drawing then
 * takes one of two paths from that list: ComputeCull, PreZDepth and Draw on the graphics device,
 * or Draw with NearPlants on the processor. Unload and Clear give back what the loaders hold.
 */
using DAraz.Interface;
using Orvex.Utility.Quality;
using ZResource;

namespace Halvor.Rendering;

/// <summary>The small plants of the present scene: they grow round the eye and are drawn in the thousands.</summary>
public sealed class ZVegetationMgr : ZSingleton<ZVegetationMgr>, ILifecycle, IUpdate
{
    readonly List<ZVegetationLoader> vegetationLoaderList_ = [];
    /// <summary>
    /// Filled anew by PreCull and read by ComputeCull and the drawing on the processor, which
    /// therefore have to come after it.
    /// </summary>
    readonly List<ZVegetationBlock> seen = [];
    readonly ZVegetationRender vegetationRender_ = new();

    /// <summary>
    /// The scene last asked for. Preload compares it after its wait to learn whether the result is
    /// still needed.
    /// </summary>
    string? wanted;
    /// <summary>
    /// In the plants' own space, with Offset already taken off.
    /// </summary>
    Vector3 eye;

    /// <summary>Some were in view last.</summary>
    public bool HasVegetation { get; private set; }
    public bool ForceInvisible { get; set; }
    /// <summary>How far and how densely they grow.</summary>
    public EVegetationBlocks VegetationBlocks { get; private set; }
    public int MeshQuality { get; private set; }
    /// <summary>Moves all of them.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Shares of the plants and of the distances that their kinds ask for.</summary>
    (float Density, float Distance) Share => VegetationBlocks switch { EVegetationBlocks.E3x3 => (0.75f, 0.65f), EVegetationBlocks.E5x5 => (0.9f, 0.8f), _ => (1, 1) };

    /// <summary>
    /// Chunks on each side of the one under the eye: 3 gives 7 x 7 = 49, 2 gives 25 and 1 gives 9.
    /// </summary>
    int Reach => VegetationBlocks switch { EVegetationBlocks.E7x7 => 3, EVegetationBlocks.E5x5 => 2, _ => 1 };

    /// <summary>Nothing comes up any more round the eye.</summary>
    public bool IsGrown => vegetationLoaderList_.TrueForAll(loader => loader.IsGrown);

    public void Init() { }
    public void UnInit() => Clear();

    public void Update(float deltaTime)
    {
        foreach (var loader in vegetationLoaderList_)
            loader.Update(eye, Reach);
    }

    /// <summary>Of one scene at a time.</summary>
    public async VeltTask Preload(string sceneName, uint processToken)
    {
        Clear();
        // Set before the wait, so that a later call or Unload can overrule this one. A name such
        // as "field_occ2" becomes "field" and so shares its plants.
        wanted = sceneName = SceneNames.LandOf(sceneName);
        var (address, token) = ($"vegetation/{sceneName}", processToken == 0 ? ZCancelSource.NeverCancelToken : processToken);
        // Without a device nobody sees them grow.
        if (GraphicsDevice.Kind == GraphicsKind.Null)
        {
            // No load takes over the token on this path, so it is released here.
            ZCancelSource.ReleaseToken(token);
            return;
        }
        if (await ZResLoader.Instance.LoadAssetAsync<ZVegetationData>(address, token, allowFail: true) is not { } loaded)
            return;
        var data = loaded;
        // If another scene was wanted meanwhile, or this one unloaded, the data goes straight back
        // at the end.
        if (wanted == sceneName)
            try
            {
                // From here the loader owns the data, so the return has to skip the release below.
                Add(data, sceneName, isLoaded: true);
                return;
            }
            catch (Exception e)
            {
                // Damaged ground makes the loader's constructor throw. The error is logged and the
                // data released, and the scene goes on without plants.
                ZDebug.LogError(e, $"The plants of {sceneName} are damaged: {e.Message}");
            }
        ZResLoader.Instance.ReleaseAsset(ref data);
    }

    /// <summary>For a place that nobody has looked at yet.</summary>
    public void GrowAround(Vector3 place)
    {
        eye = place - Offset;
        // Starts the growth now rather than with the next frame. The time passed does not matter
        // to Update.
        Update(0);
    }

    public void Unload(string sceneName)
    {
        // Makes a Preload that is still waiting drop its result.
        if (wanted == sceneName)
            wanted = null;
        for (var i = vegetationLoaderList_.Count - 1; i >= 0; i--)
            if (vegetationLoaderList_[i].SceneName == sceneName)
            {
                vegetationLoaderList_[i].Release();
                vegetationLoaderList_.RemoveAt(i);
                return;
            }
    }

    public void Clear()
    {
        foreach (var loader in vegetationLoaderList_)
            loader.Release();
        vegetationLoaderList_.Clear();
    }

    public void ResetDrawers(int vegetationBlocks) => VegetationBlocks = (EVegetationBlocks)vegetationBlocks;
    public void SetMeshQuality(int meshQuality) => MeshQuality = meshQuality;
    public void SetOffset(Vector3 offset) => Offset = offset;

    /// <summary>
    /// Without isLoaded the data stays with the caller: the loader does not release it, nor does it
    /// look for files of placed plants.
    /// </summary>
    internal void Add(ZVegetationData data, string sceneName, bool isLoaded = false)
    {
        // Comes first because it can throw on damaged ground. Then neither the textures nor the
        // list have been touched.
        var loader = new ZVegetationLoader(data, sceneName, isLoaded);
        ZVegetationRender.adjustTextureMipmapLevel(data, revert: false);
        vegetationLoaderList_.Add(loader);
    }

    /// <summary>For those who cannot wait some frames.</summary>
    internal void WaitForGrowth() => vegetationLoaderList_.ForEach(loader => loader.WaitForGrowth());

    internal void PreCull(in CullingParameters view, Vector3 eye)
    {
        seen.Clear();
        // Blocks are stored without Offset, so the eye is moved back while the view stays as it
        // is; the loaders add Offset to the bounds instead.
        this.eye = eye - Offset;
        foreach (var loader in vegetationLoaderList_)
            loader.CollectBlocks(view, Offset, seen);
        HasVegetation = seen.Count > 0;
    }

    /// <summary>Lets the graphics device find what <see cref="Draw(CommandList)"/> draws.</summary>
    internal void ComputeCull(CommandList cmd, ComputeShader cs, Camera camera, bool useHizCull)
    {
        var (density, distance) = Share;
        // Each step up in the number of VegetationBlocks doubles the drawers, as more chunks bring
        // more plants.
        vegetationRender_.PreCull(seen, eye, ZVegetationRender.DEFAULT_DRAWER_COUNT << (int)VegetationBlocks, MeshQuality, density, distance);
        vegetationRender_.ComputeCull(cmd, cs, camera, Offset, distance, useHizCull);
    }

    internal void PreZDepth(CommandList cmd) => vegetationRender_.PreZDepth(cmd, Share.Distance);

    internal void Draw(CommandList cmd) => vegetationRender_.Draw(cmd, Share.Distance);

    internal void ReleaseDrawers() => vegetationRender_.InitDrawers(0);

    /// <summary>Draws what the processor finds.</summary>
    internal void Draw(CommandList cmd, NearPlants plants, Camera camera)
    {
        var (density, distance) = Share;
        // Begin sets the camera and the shares by which Add picks plants, and Draw comes last,
        // once all blocks are in.
        plants.Begin(camera, Offset, density, distance);
        foreach (var block in seen)
            plants.Add(block);
        plants.Draw(cmd, MeshQuality);
    }
}
