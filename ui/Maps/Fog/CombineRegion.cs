/*
 * Loads the pictures of a land's regions, stacks them by state into three texture arrays and blits
 * these through a material into one mask, which the map and cloud materials read.
 * GetCombineTexture runs the whole path: GetRuntimeRegionTextures fills regionTextureDict,
 * GetTexture2DArray builds the arrays and GetCombineRegionRT draws. The three index arrays must be
 * set before it, as they decide how many pictures are loaded and which slice each one gets. What
 * was loaded or built is held until clearTextures, which a new load, CancelLoad and ClearAll run.
 */
using ZResource;

namespace Orvex.ZUi;

/// <summary>Makes one mask out of the pictures of a land's regions: which are hidden, which open just now, and which are open.</summary>
public sealed class CombineRegion : VeltBehaviour, IWidget
{
    const string TOTAL_REGION_NAME = "total", Folder = "ui/textures/scenemaps/";

    static readonly int greyScaleMap = Shader.PropertyId("_GreyScaleMap"), mapAlpha = Shader.PropertyId("_MapAlpha"),
        lockTextures = Shader.PropertyId("_LockArray"), lockCount = Shader.PropertyId("_LockCount"),
        unlockingTextures = Shader.PropertyId("_UnlockingArray"), unlockingCount = Shader.PropertyId("_UnlockingCount"),
        unlockTextures = Shader.PropertyId("_UnlockArray"), unlockCount = Shader.PropertyId("_UnlockCount");

    [SerializeField] Material? combineRegionMaterial, uiImageMapMaterial, uiImageCloudMaterial;
    [SerializeField] int width = 512, height = 512, rtWidth = 512, rtHeight = 512;

    readonly Dictionary<string, Texture2D> regionTextureDict = [];
    Texture2DArray? lockArray, unlockingArray, unlockArray;
    RenderTexture? combineRegionRT;
    ZCancelSource? cancelSource_;
    bool initDirty_;

    /// <summary>Each region of the land stands in exactly one of them.</summary>
    public int[] lockIndex = [], unlockingIndex = [], unlockIndex = [];

    public string DefaultName => nameof(CombineRegion);
    public string ShortName => nameof(CombineRegion);

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll()
    {
        ZCancelSource.Return(ref cancelSource_);
        clearTextures();
    }

    /// <summary>Ends what is being loaded, and gives back what is there.</summary>
    public void CancelLoad()
    {
        // The source is only cancelled here, not returned; the load that owns it does that in its
        // finally block.
        cancelSource_?.CancelAll();
        clearTextures();
    }

    public int GetTotalAreaCount() => lockIndex.Length + unlockingIndex.Length + unlockIndex.Length;

    /// <summary>The latest call counts; an earlier one ends cancelled.</summary>
    public async VeltTask GetCombineTexture(int sceneId)
    {
        var file = SceneMgr.GetSceneFile(sceneId, out _);
        // Keeps what follows the first slash, so a/b gives b; without a slash IndexOf gives -1 and
        // the whole name stays.
        await GetRuntimeRegionTextures(sceneId, $"{Folder}{file[(file.IndexOf('/') + 1)..]}/regions/");
        GetTexture2DArray(sceneId);
        GetCombineRegionRT(sceneId);
    }

    public async VeltTask GetRuntimeRegionTextures(int sceneId, ZResAddress path)
    {
        ZCancelSource.Return(ref cancelSource_);
        var source = cancelSource_ = ZCancelSource.Rent();
        clearTextures();
        // Region numbers must run from 0 without gaps, since the count alone names the files: 2
        // locked, 1 opening and 3 open regions load 0 to 5, and the last place is for the total
        // picture.
        var loads = new VeltTask[GetTotalAreaCount() + 1];
        for (var i = 0; i < loads.Length - 1; i++)
            loads[i] = loadTexture(KeyOf(sceneId, i), path + i.ToString(), source.CreateToken());
        loads[^1] = loadTexture($"{sceneId}_{TOTAL_REGION_NAME}", path + TOTAL_REGION_NAME, source.CreateToken());
        try
        {
            await VeltTask.WhenAll(loads);
        }
        finally
        {
            // A later call may have put its own source here already, and that one must not be
            // returned.
            if (cancelSource_ == source)
                ZCancelSource.Return(ref cancelSource_);
        }
    }

    public void GetTexture2DArray(int sceneId)
    {
        // The fields are overwritten without a Destroy, so clearTextures has to come first, as it
        // does in GetRuntimeRegionTextures.
        lockArray = Stack(sceneId, lockIndex);
        unlockingArray = Stack(sceneId, unlockingIndex);
        unlockArray = Stack(sceneId, unlockIndex);
    }

    public void GetCombineRegionRT(int sceneId)
    {
        if (combineRegionMaterial is not { } material)
            return;
        combineRegionRT ??= new(new() { Width = rtWidth, Height = rtHeight, Format = GraphicsFormat.R8G8B8A8_UNorm }) { Name = "MapCombineRT", Filter = FilterMode.Trilinear };
        Give(material, lockTextures, lockArray, lockCount, lockIndex.Length);
        Give(material, unlockingTextures, unlockingArray, unlockingCount, unlockingIndex.Length);
        Give(material, unlockTextures, unlockArray, unlockCount, unlockIndex.Length);
        if (regionTextureDict.TryGetValue($"{sceneId}_{TOTAL_REGION_NAME}", out var total))
            material.SetTexture(mapAlpha, total);
        Graphics.Blit(Texture2D.White, combineRegionRT, material);
        Show(combineRegionRT);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    static string KeyOf(int sceneId, int region) => $"{sceneId}_{region}";

    static void Give(Material material, int name, Texture2DArray? textures, int countName, int count)
    {
        if (textures != null)
            material.SetTexture(name, textures);
        // Written even without an array, so that a group which is now empty counts 0 and not its
        // earlier number.
        material.SetInt(countName, count);
    }

    async VeltTask loadTexture(string key, ZResAddress loadPath, uint token) => tryAddTexture(key, await ZResLoader.Instance.LoadAssetAsync<Texture2D>(loadPath, token));

    /// <summary>
    /// A failed load is logged and not thrown, so the other regions still make a mask. A second
    /// texture for the same key is released at once, and the first one stays.
    /// </summary>
    void tryAddTexture(string key, Texture2D? texture)
    {
        if (!texture)
            ZDebug.LogError("[CombineRegion] Load region tex fail, key = {0}", key);
        else if (!regionTextureDict.TryAdd(key, texture!))
            ZResLoader.Instance.ReleaseAsset(ref texture);
    }

    /// <summary>A region without a picture leaves its slice black.</summary>
    Texture2DArray? Stack(int sceneId, int[] regions)
    {
        if (regions.Length == 0)
            return null;
        // All slices share one format, taken from the first picture held, which may be the total
        // one; R8 serves only when nothing was loaded.
        var format = regionTextureDict.Values.FirstOrDefault()?.Format ?? GraphicsFormat.R8_UNorm;
        var stack = new Texture2DArray(width, height, regions.Length, format) { Wrap = TextureWrap.Clamp };
        // The slice is the place in the list, not the region's number: regions 3 and 5 go to
        // slices 0 and 1.
        for (var i = 0; i < regions.Length; i++)
            if (regionTextureDict.TryGetValue(KeyOf(sceneId, regions[i]), out var region))
                Graphics.CopyTexture(region, stack, i);
        return stack;
    }

    void Show(Texture? mask)
    {
        uiImageMapMaterial?.SetTexture(greyScaleMap, mask);
        uiImageCloudMaterial?.SetTexture(greyScaleMap, mask);
    }

    void clearTextures()
    {
        foreach (var texture in regionTextureDict.Values)
        {
            // A foreach variable cannot be passed by ref, so a copy is.
            var held = texture;
            ZResLoader.Instance.ReleaseAsset(ref held);
        }
        regionTextureDict.Clear();
        // The materials let go of the mask before its render texture is destroyed.
        Show(null);
        Drop(ref lockArray);
        Drop(ref unlockingArray);
        Drop(ref unlockArray);
        Drop(ref combineRegionRT);
    }

    static void Drop<T>(ref T? texture) where T : Texture
    {
        if (texture != null)
            Destroy(texture);
        texture = null;
    }
}
