/*
 * Shows a texture from an asset, a download, a native source or an array of colours, and ends the
 * life of those it holds. Init remembers the texture and material the view came with. ClearAll
 * gives up whatever was set later and puts those two back; UnInit does the same and then forgets
 * them. Asset loads and downloads finish later, so an older request of the same kind is recognised
 * and its result thrown away.
 */
using Orvex.Scripts;
using Orvex.Utility.Localization;
using Orvex.Utility.Native;
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZUi;

/// <summary>A whole texture in a view: loaded by address, downloaded, or made while the game runs.</summary>
public partial class ZRawImage : RawImage, IWidget
{
    public const string DEFAULT_NAME = "ZRawImage";
    public const string SHORT_NAME = "RImg";

    const int LoadPriority = 7000;
    /// <summary>
    /// The first has no closing slash, since the language goes in before it: with a language X,
    /// ui/textures/a becomes ui/localizetextures/X/a.
    /// </summary>
    const string Textures = "ui/textures", LocalTextures = "ui/localizetextures/";

    [SerializeField] Material? garyMaterial_;
    [SerializeField] bool isAutoResize_;
    [SerializeField] bool isClip_;
    public GeometryClipType GeometryType;
    public int Segments = 25;

    readonly HeldAsset<Texture2D> loadTexture_ = new(LoadPriority);

    /// <summary>
    /// True from Init until UnInit.
    /// </summary>
    bool initDirty_;
    Texture? originalTexture_;
    Material? originalMaterial_;

    // What the widget owns besides, and destroys.
    Texture2D? webTexture_, color32Texture_;

    /// <summary>Number of the latest download: only that one may show.</summary>
    int download_;
    /// <summary>
    /// Lets EndDownload switch the graphic on only when a download was under way.
    /// </summary>
    bool isDownloading_;
    /// <summary>
    /// 0 while no native texture is shown.
    /// </summary>
    int nativeTextureId_;

    /// <summary>
    /// The token never cancels, so a download nobody wants any more still runs to its end, and
    /// AsyncLoadUrlImage then destroys the result.
    /// </summary>
    internal static Func<string, VeltTask<Texture2D?>> Download { get; set; } = url => ZDownloadManager.Instance.LoadNextImage(url, ZCancelSource.NeverCancelToken);

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>In pixels; 0 without a texture.</summary>
    public float width => Texture ? Texture!.Width : 0;

    /// <inheritdoc cref="width"/>
    public float height => Texture ? Texture!.Height : 0;

    public void Init()
    {
        // A second call would otherwise take a picture that was set meanwhile for the original.
        if (initDirty_)
            return;
        initDirty_ = true;
        (originalTexture_, originalMaterial_) = (Texture, material);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // Needs the two originals, so they are forgotten only after it.
        ClearAll();
        (originalTexture_, originalMaterial_) = (null, null);
    }

    public void ClearAll()
    {
        // Ends the load for the material before ClearMaterial takes away the copy it would write
        // to.
        ZCancelSource.Return(ref matCancelSource_);
        EndDownload();
        // The picture is taken off before its asset is released.
        if (loadTexture_.Value)
            Texture = null;
        loadTexture_.Release();
        ClearMaterial();
        Drop(ref webTexture_);
        nativeTextureId_ = 0;
        Drop(ref color32Texture_);
        // Comes after the drops, which may have destroyed the texture or material shown until now.
        if (originalTexture_)
            Texture = originalTexture_;
        if (originalMaterial_)
            material = originalMaterial_!;
    }

    public void SetImage(ZResAddress address) => AsyncSetImage(address).Forget();

    public void SetImageWithCallback(ZResAddress address, Action? callback) => AsyncSetImage(address, callback).Forget();

    /// <summary>The old picture shows until the new one is there.</summary>
    /// <param name="callback">Called when the picture shows, and never when another took its place.</param>
    public async VeltTask AsyncSetImage(ZResAddress address, Action? callback = null)
    {
        // The picture shown stays, and the callback is not called.
        if (address.IsEmpty)
        {
            ZDebug.LogError("[ZRawImage] RawImage address is empty! name = " + Name);
            return;
        }
        var local = address.Replace(Textures, LocalTextures + LocalizationMgr.Instance.GetCurrentLanguageType());
        // Keeps an empty graphic from showing while the load runs.
        if (!Texture)
            Enabled = false;
        try
        {
            // Takes the picture for the current language if there is one, else the address as
            // given.
            if (await loadTexture_.Load(ZResLoader.Instance.ExistAsset<Texture2D>(local) ? local : address, dropMissing: true) == HeldLoad.Overtaken)
                return;
            Texture = loadTexture_.Value;
            if (isAutoResize_)
                SetNativeSize();
            callback?.Invoke();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[ZRawImage] set rawImage error");
            Texture = null;
        }
        finally
        {
            // The widget may have been destroyed during the wait. Without a texture, a graphic
            // switched off above stays off.
            if (this && Texture)
                Enabled = true;
        }
    }

    /// <summary>Shows a texture that stays the caller's.</summary>
    public void SetTexture(Texture? texture) => Texture = texture;

    /// <summary>Only the picture that was asked for last shows, and none when the widget was cleared since.</summary>
    /// <param name="loadFinishCallBack">Follows a failure too.</param>
    public async VeltTask AsyncLoadUrlImage(string imageUrl, Action? loadFinishCallBack = null)
    {
        if (string.IsNullOrEmpty(imageUrl))
        {
            ZDebug.LogError("[ZRawImage] RawImage url is empty! name = " + Name);
            return;
        }
        if (!Texture)
            Enabled = false;
        isDownloading_ = true;
        // Taken before the wait. If a second call raises the number from 1 to 2, the first finds 1
        // != 2 when it returns and destroys its texture, which nobody else holds.
        var download = ++download_;
        var loaded = await Fetch(imageUrl, DEFAULT_NAME);
        if (download != download_ || !this)
        {
            Drop(ref loaded);
            return;
        }
        // After a failure the last downloaded picture is kept and shown again, if there is one.
        if (loaded)
        {
            Drop(ref webTexture_);
            webTexture_ = loaded;
        }
        Texture = webTexture_;
        EndDownload();
        loadFinishCallBack?.Invoke();
    }

    public void SetColor(Color color) => this.color = color;

    /// <param name="token">Tells the keeper of such textures who asked.</param>
    public void SetNativeTexture(string path, int token) => Show(NativeTextureManager.Instance.Get(path, token));

    public void SetNativeTexture(int id) => Show(NativeTextureManager.Instance.Get(id));

    public void ClearNativeTexture()
    {
        if (nativeTextureId_ == 0)
            return;
        nativeTextureId_ = 0;
        Texture = originalTexture_;
    }

    /// <param name="color">Row by row, the lowest first.</param>
    public void SetTextureByColor32(int width, int height, Color32[] color)
    {
        // The texture is used again as long as the size stays the same.
        if (color32Texture_ is not { } texture || texture.Width != width || texture.Height != height)
        {
            Drop(ref color32Texture_);
            texture = color32Texture_ = new Texture2D(width, height, TextureFormat.RGBA32, mips: false);
        }
        Texture = texture;
        var texels = texture.GetPixels<Color32>();
        // The array needs at least width * height entries, or the index throws. Alpha is set to
        // 255, so the picture is opaque.
        for (var i = 0; i < texels.Length; i++)
            texels[i] = color[i] with { A = 255 };
        texture.Apply(false);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void Show(NativeTexture? texture)
    {
        // Without a texture nothing changes, and the old picture stays.
        if (texture == null)
            return;
        // Has to come first, as it resets both the texture and the id that are set next.
        ClearAll();
        Texture = texture.MainTexture;
        nativeTextureId_ = texture.Id;
    }

    /// <summary>Null when there is no picture, which the log says then.</summary>
    internal static async VeltTask<Texture2D?> Fetch(string imageUrl, string widget)
    {
        try
        {
            // Only an absolute https address passes; plain http or a relative path gives null. The
            // await keeps a failing download inside this try, so it ends in the log and not at the
            // caller.
            if (IsSafe(imageUrl))
                return await Download(imageUrl);
            ZDebug.LogError("[{0}] {1} is no safe address", widget, imageUrl);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[{0}] AsyncLoadUrlImage Error, imageUrl = {1}", widget, imageUrl);
        }
        return null;
    }

    /// <summary>Addresses come from other players too.</summary>
    static bool IsSafe(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps;

    void EndDownload()
    {
        if (!isDownloading_)
            return;
        isDownloading_ = false;
        // Makes the number of a running download outdated, so its result is dropped when it
        // arrives.
        download_++;
        Enabled = true;
    }

    /// <summary>
    /// Only for textures the widget owns. Emptying the field makes a second call harmless.
    /// </summary>
    static void Drop(ref Texture2D? texture)
    {
        if (texture)
            Destroy(texture!);
        texture = null;
    }
}
