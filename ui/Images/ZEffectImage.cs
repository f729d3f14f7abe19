/*
 * Draws one textured quad and packs the effect values into its UV channels, so each graphic brings
 * its own values to a material. Pictures come in two ways, through the resource loader into
 * loadTexture_ or from a URL into webTexture_, which the widget owns and destroys; both end in
 * SetTexture. Setters of values mark the vertices dirty, setters of textures the material. Init
 * arms UnInit, which ends a running download and gives up both textures.
 */
using Orvex.Utility.Localization;
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZUi;

/// <summary>A texture with values for the shader of its material: how it dissolves, shines and mixes with a second texture.</summary>
public sealed class ZEffectImage : MaskableGraphic, IWidget, ILifecycle
{
    public const string DEFAULT_NAME = "ZEffectImage";
    public const string SHORT_NAME = "EffImg";

    /// <summary>
    /// The first has no slash at its end and the second has one, so that the language fits between:
    /// "ui/textures/a" becomes "ui/localizetextures/", the language and "/a".
    /// </summary>
    const string Textures = "ui/textures", LocalTextures = "ui/localizetextures/";

    static readonly int dataTextureID_ = Shader.PropertyId("_AlphaTex");
    static readonly Vector3 defaultNormal_ = new(0, 0, -1);
    static readonly Vector4 defaultTangent_ = new(1, 0, 0, -1);

    [SerializeField] Texture? mainTexture_, dataTexture_;
    [SerializeField] Vector4 dataMapST_ = new(0, 0, 1, 1);
    [SerializeField] bool isPolar_;
    [SerializeField] float saturation_, brightness_, intensity_ = 0.5f, disslution_ = 1;
    readonly HeldAsset<Texture2D> loadTexture_ = new();
    Texture2D? webTexture_;
    bool initDirty_, isDownloading_;
    /// <summary>
    /// Number of the latest download. Starting or ending one raises it, so a fetch that returns to
    /// a different number knows it is outdated.
    /// </summary>
    int downloads;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>
    /// The set texture comes first, then that of the base, then white.
    /// </summary>
    public override Texture? mainTexture => mainTexture_ ? mainTexture_ : base.mainTexture is { } own && own ? own : Texture2D.White;

    public Texture DataTexture => dataTexture_ ? dataTexture_! : material.GetTexture(dataTextureID_) is { } own && own ? own : Texture2D.White;

    public Vector4 DataMapST
    {
        get => dataMapST_;
        set
        {
            if (value != dataMapST_)
                Set(ref dataMapST_, value);
        }
    }

    public float Saturation { get => saturation_; set => Change(ref saturation_, value); }
    public float Brightness { get => brightness_; set => Change(ref brightness_, value); }
    public float Intensity { get => intensity_; set => Change(ref intensity_, value); }
    public float Disslution { get => disslution_; set => Change(ref disslution_, value); }
    public bool IsPolar { get => isPolar_; set => Set(ref isPolar_, value); }

    /// <summary>
    /// An unchanged value does not rebuild the mesh.
    /// </summary>
    void Change(ref float field, float value)
    {
        if (field != value)
            Set(ref field, value);
    }

    void Set<T>(ref T field, T value)
    {
        field = value;
        SetVerticesDirty();
    }

    protected override void Awake()
    {
        base.Awake();
        color = Color.White;
        Init();
    }

    protected override void OnDestroy()
    {
        UnInit();
        base.OnDestroy();
    }

    public void Init() => initDirty_ = true;

    /// <summary>
    /// The flag lets only the first call after Init clear, so OnDestroy does nothing more when the
    /// owner has called this already.
    /// </summary>
    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll()
    {
        // Goes first, so that a fetch still under way finds its number outdated and destroys its
        // own texture instead of showing it.
        EndDownload();
        loadTexture_.Release();
        if (webTexture_)
            Destroy(webTexture_!);
        webTexture_ = null;
        SetMaterialDirty();
    }

    public void SetColor(Color color) => this.color = color;

    public void SetTexture(Texture? texture)
    {
        mainTexture_ = texture;
        SetMaterialDirty();
    }

    public override void SetNativeSize()
    {
        if (mainTexture is not { } texture)
            return;
        // SizeDelta adds to the span between the anchors. Bringing them together makes that span
        // zero, and the size becomes that of the texture.
        RectTransform.AnchorMax = RectTransform.AnchorMin;
        RectTransform.SizeDelta = new(texture.Width, texture.Height);
    }

    public void SetImage(ZResAddress address, Action? callback = null, Action<Exception>? onException = null) => Load(address).Deliver(callback, onException);

    async VeltTask Load(ZResAddress address)
    {
        if (address.IsEmpty)
        {
            ZDebug.LogError("[ZEffectImage] EffectImage address is empty! name = " + Scenode.Name);
            return;
        }
        var local = address.Replace(Textures, LocalTextures + LocalizationMgr.Instance.GetCurrentLanguageType());
        // The picture for the language is preferred where it exists. If a later call has overtaken
        // this one, the held value is no longer its own, and setting it is left to that call.
        if (await loadTexture_.Load(ZResLoader.Instance.ExistAsset<Texture2D>(local) ? local : address, dropMissing: true) != HeldLoad.Overtaken)
            SetTexture(loadTexture_.Value);
    }

    /// <summary>The latest address counts.</summary>
    public async VeltTask AsyncLoadUrlImage(string? imageUrl)
    {
        if (string.IsNullOrEmpty(imageUrl))
        {
            ZDebug.LogError("[ZEffectImage] EffectImage url is empty! name = " + Scenode.Name);
            return;
        }
        // Remembers the number of this call for the check after the wait. The graphic hides
        // meanwhile only if it has no texture yet; otherwise the old one stays in sight.
        var turn = ++downloads;
        (isDownloading_, Enabled) = (true, mainTexture_);
        var loaded = await ZRawImage.Fetch(imageUrl, DEFAULT_NAME);
        // A newer download, a clearing or the destruction of the widget came in between. Nobody
        // else holds the loaded texture, so it is destroyed here, and the state of the newer
        // download is left alone.
        if (turn != downloads || !this)
        {
            if (loaded)
                Destroy(loaded!);
            return;
        }
        // The old texture goes only when there is a new one; after a failed fetch it is kept and
        // shown again.
        if (loaded)
        {
            if (webTexture_)
                Destroy(webTexture_!);
            webTexture_ = loaded;
        }
        SetTexture(webTexture_);
        EndDownload();
    }

    /// <summary>
    /// Shows the graphic again and outdates a fetch that is still under way. Without a download it
    /// changes nothing.
    /// </summary>
    void EndDownload()
    {
        if (!isDownloading_)
            return;
        isDownloading_ = false;
        downloads++;
        Enabled = true;
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        var r = GetPixelAdjustedRect();
        // Corners go from bottom left by way of the top to bottom right. Both triangles below run
        // the same way round, so they face the same side.
        Add(r.X, r.Y, 0, 0);
        Add(r.X, r.Y + r.Height, 0, 1);
        Add(r.X + r.Width, r.Y + r.Height, 1, 1);
        Add(r.X + r.Width, r.Y, 1, 0);
        m.AddTriangle(0, 1, 2);
        m.AddTriangle(2, 3, 0);

        // The shader has to read the same places: dataMapST_ is split, with Z and W in Uv0 and X
        // and Y in Uv1. The last value of Uv2 is height by width, 0.5 for 200 by 100.
        void Add(float x, float y, float u, float v) => m.AddVertex(new UIVertex
        {
            Position = new(x, y, 0), Normal = defaultNormal_, Tangent = defaultTangent_, Color = color, Uv0 = new(u, v, dataMapST_.Z, dataMapST_.W),
            Uv1 = new(saturation_, brightness_, dataMapST_.X, dataMapST_.Y), Uv2 = new(intensity_, isPolar_ ? 1 : 0, disslution_, r.Height / r.Width), Uv3 = Vector4.One,
        });
    }

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        Renderer.SetAlphaTexture(dataTexture_);
    }

    /// <summary>
    /// An animation writes the fields directly and passes the setters by, so both material and mesh
    /// are marked here.
    /// </summary>
    protected override void OnDidApplyAnimationProperties()
    {
        SetMaterialDirty();
        SetVerticesDirty();
    }
}
