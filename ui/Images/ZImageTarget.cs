using Orvex.Utility;
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZUi;

/// <summary>A picture that fits itself into a box, or points away from something. It is invisible until its first picture is there.</summary>
public class ZImageTarget : Image, IWidget
{
    public const string DEFAULT_NAME = "ZImageTarget";
    public const string SHORT_NAME = "Imgt";

    [SerializeField] bool needAutoSize_;
    [SerializeField] Vector2 designSize_;
    [SerializeField] Material? garyMaterial_;
    [SerializeField] bool isGaryLerp_;
    [SerializeField] RectTransform? targetTransform_;

    bool initDirty_;
    RectTransform? rectTransform_;
    ZCancelSource? cancelSource_;

    Sprite? originalSprite_;

    /// <summary>What was loaded last. Others may have put another sprite in its place.</summary>
    Sprite? spr_;
    Color cacheColor_;
    Material? normalMaterial_;
    float grayValueProp_;

    public virtual string DefaultName => DEFAULT_NAME;
    public virtual string ShortName => SHORT_NAME;

    public override Color color { get => base.color; set => SetColor(value); }

    /// <inheritdoc cref="ZImage.GrayValueProp"/>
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

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        (cacheColor_, normalMaterial_, originalSprite_) = (color, material, Sprite);
        if (needAutoSize_ || targetTransform_)
            rectTransform_ = RectTransform;
        if (needAutoSize_ && designSize_ == Vector2.Zero)
            designSize_ = RectTransform.Rect.Size;
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        originalSprite_ = null;
    }

    public void ClearAll()
    {
        ZCancelSource.Return(ref cancelSource_);
        ZResLoader.Instance.ReleaseAsset(ref spr_);
        Sprite = originalSprite_;
        // It may have waited unseen for its first picture.
        base.color = cacheColor_;
        if (normalMaterial_)
            material = normalMaterial_!;
        if (needAutoSize_ && rectTransform_)
            SetSize(designSize_);
    }

    /// <param name="callback">Follows in any case.</param>
    public void SetImage(string address, Action? callback = null, Action<Exception>? onException = null) =>
        AsyncSetImage(address).Deliver(callback, onException);

    public async VeltTask AsyncSetImage(string address)
    {
        if (!Sprite)
            base.color = default;
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        Sprite? loaded = null;
        try
        {
            loaded = await ZResLoader.Instance.LoadAssetAsync<Sprite>(address, cancelSource_.CreateToken());
            ZResLoader.Instance.ReleaseAsset(ref spr_);
            Sprite = spr_ = loaded;
            loaded = null;
            base.color = cacheColor_;
            if (needAutoSize_)
                processSize();
            ZCancelSource.Return(ref cancelSource_);
        }
        catch (ZCancelException)
        {
            // Whoever cancelled it has the picture now.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "set image {0} error, address={1}", Name, address);
            ZCancelSource.Return(ref cancelSource_);
        }
        finally
        {
            ZResLoader.Instance.ReleaseAsset(ref loaded);
        }
    }

    /// <summary>While a picture is loaded, it shows with that.</summary>
    public void SetColor(Color color)
    {
        cacheColor_ = color;
        if (cancelSource_ is not { HasToken: true })
            base.color = color;
    }

    public void SetImageFillMethod(FillMethod method) => FillMethod = method;

    public void SetFillAmount(float value) => FillAmount = value;

    public void SetGray()
    {
        if (garyMaterial_)
            material = garyMaterial_!;
    }

    public void ClearGray()
    {
        if (normalMaterial_)
            material = normalMaterial_!;
    }

    protected override void Awake() => Init();

    protected override void Update()
    {
        if (!targetTransform_ || !rectTransform_)
            return;
        var away = rectTransform_!.Position - targetTransform_!.Position;
        var pitch = Mathf.Repeat(ZMathExtension.LookRotation(away).EulerAngles.X, 360);
        rectTransform_.LocalEulerAngles = new(0, 0, away.X > 0 ? 180 - pitch : pitch);
    }

    protected override void OnDestroy() => UnInit();

    protected override void OnPopulateMesh(UIMesh m)
    {
        base.OnPopulateMesh(m);
        if (isGaryLerp_)
            m.SetUv1(new(0, grayValueProp_));
    }

    /// <summary>Only ever smaller than the sprite.</summary>
    void processSize()
    {
        if (!Sprite)
            return;
        var size = Sprite!.Rect.Size / PixelsPerUnit;
        SetSize(size / Math.Max(1, Math.Max(size.X / designSize_.X, size.Y / designSize_.Y)));
    }

    void SetSize(Vector2 size) => RectTransform.SetWidthAndHeight(size.X, size.Y);
}
