/*
 * Shows sprites loaded by address and returns to the sprite and material of the template when it
 * is cleared. Init remembers those two; AsyncSetImage loads through loadSprite_, which holds the
 * asset until it is released, and a later load overtakes an earlier one. UnInit clears first and
 * then forgets the template. Derived classes change the course through HideEmpty, OnEmptyAddress,
 * OnLoaded and SetColor, to which the color setter leads as well.
 */
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZUi;

/// <summary>A picture of a view, loaded by address. The old one shows until the new one is there.</summary>
public class ZImage : Image, IWidget
{
    public const string DEFAULT_NAME = "ZImage";
    public const string SHORT_NAME = "Img";

    const int LoadPriority = 7000;

    static readonly int AreaClip = Shader.PropertyId("_AreaClip");

    [SerializeField] Material? garyMaterial_;
    [SerializeField] bool isAutoResize_;
    [SerializeField] bool isGaryLerp_;

    /// <summary>Others may have put another sprite in its place.</summary>
    private protected readonly HeldAsset<Sprite> loadSprite_ = new(LoadPriority);

    bool initDirty_;
    Sprite? originalSprite_;
    Material? originalMaterial_;
    float grayValueProp_;

    public virtual string DefaultName => DEFAULT_NAME;
    public virtual string ShortName => SHORT_NAME;

    /// <summary>
    /// Setting goes through the virtual SetColor, so a derived class can hold a colour back. Tint
    /// writes to the base directly; setting color there would call itself without end.
    /// </summary>
    public override Color color { get => base.color; set => SetColor(value); }

    private protected bool IsLoading => loadSprite_.IsLoading;

    /// <summary>How gray the picture is, where its template asks for that.</summary>
    public float GrayValueProp
    {
        get => grayValueProp_;
        set
        {
            if (grayValueProp_ == value)
                return;
            grayValueProp_ = value;
            SetVerticesDirty();
        }
    }

    public virtual void Init()
    {
        // Only the first call may remember the template. A later one would take a loaded sprite or
        // the gray material for the original.
        if (initDirty_)
            return;
        initDirty_ = true;
        (originalSprite_, originalMaterial_) = (Sprite, material);
    }

    public virtual void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // Must come before the originals are forgotten, because it puts them back.
        ClearAll();
        (originalSprite_, originalMaterial_) = (null, null);
    }

    public virtual void ClearAll()
    {
        // The sprite is taken off before its asset is released, so the image does not go on
        // drawing something it no longer holds.
        if (loadSprite_.Value)
            Sprite = null;
        loadSprite_.Release();
        if (originalSprite_)
            Sprite = originalSprite_;
        // This undoes SetGray too.
        if (originalMaterial_)
            material = originalMaterial_!;
    }

    public void SetImage(string address) => SetImage((ZResAddress)address);

    public void SetImage(ZResAddress address) => AsyncSetImage(address).Forget();

    public async VeltTask AsyncSetImage(ZResAddress address)
    {
        // It may not have been active yet.
        Init();
        if (address.IsEmpty)
        {
            ZDebug.LogError("[ZImage] Image address is empty! name = " + ZTransformUtility.GetHierarchyPath(Transform));
            OnEmptyAddress();
            return;
        }
        try
        {
            // Only an image without a sprite is hidden while it waits.
            if (!Sprite)
                HideEmpty();
            // The later call sets its own sprite. The finally block below runs on this way out as
            // well.
            if (await loadSprite_.Load(address, dropMissing: true) == HeldLoad.Overtaken)
                return;
            Sprite = loadSprite_.Value;
            OnLoaded();
        }
        catch (Exception e)
        {
            // The error ends here: whoever awaits this method sees it finish normally, with the
            // sprite gone.
            ZDebug.LogError(e, "[ZImage] set image {0} error", Name);
            Sprite = null;
        }
        finally
        {
            // The image may have been destroyed during the wait. One that was hidden stays hidden
            // if no sprite came.
            if (this && Sprite)
                Enabled = true;
        }
    }

    public virtual void SetColor(Color color) => Tint(color);

    /// <param name="text">As HTML has it: "#" and hexadecimal digits, or a name. Others change nothing.</param>
    public void SetColorByHex(string text)
    {
        if (Color.TryParseHtml(text, out var parsed))
            SetColor(parsed);
    }

    public void SetImageFillMethod(FillMethod method) => FillMethod = method;

    public void SetFillAmount(float value) => FillAmount = value;

    /// <summary>
    /// Without a gray material nothing changes. ClearGray goes back to the material that Init
    /// found.
    /// </summary>
    public void SetGray()
    {
        if (garyMaterial_)
            material = garyMaterial_!;
    }

    public void ClearGray()
    {
        if (originalMaterial_)
            material = originalMaterial_!;
    }

    /// <summary>For all graphics that share the material.</summary>
    public void SetAreaClip(Vector4 area) => material.SetVector(AreaClip, area);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    /// <summary>Until the first picture is there.</summary>
    private protected virtual void HideEmpty() => Enabled = false;

    private protected virtual void OnEmptyAddress() { }

    private protected virtual void OnLoaded()
    {
        if (isAutoResize_)
            SetNativeSize();
    }

    private protected void Tint(Color color) => base.color = color;

    protected override void OnPopulateMesh(UIMesh m)
    {
        base.OnPopulateMesh(m);
        // Written after the base has added the vertices. X is 0 and Y carries the gray value;
        // without the flag GrayValueProp does not reach the mesh.
        if (isGaryLerp_)
            m.SetUv1(new(0, grayValueProp_));
    }
}
