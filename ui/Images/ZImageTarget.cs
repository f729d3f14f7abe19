/*
 * Extends the loaded picture with fitting into designSize_ and with turning away from
 * targetTransform_, which Update does each frame. The colour asked for is kept in cacheColor_,
 * apart from the one shown, because an image waiting for its first sprite is made transparent.
 * OnLoaded and ClearAll bring the kept colour back.
 */
using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>A picture that fits itself into a box, or points away from something.</summary>
public class ZImageTarget : ZImage
{
    public new const string DEFAULT_NAME = "ZImageTarget";
    public new const string SHORT_NAME = "Imgt";

    [SerializeField] bool needAutoSize_;
    [SerializeField] Vector2 designSize_;
    [SerializeField] RectTransform? targetTransform_;

    /// <summary>
    /// Separate from the flag of the base, which is private and cannot tell whether the steps here
    /// were done.
    /// </summary>
    bool initDirty_;
    RectTransform? rectTransform_;
    Color cacheColor_;

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    public override void Init()
    {
        base.Init();
        if (initDirty_)
            return;
        initDirty_ = true;
        // Init runs before HideEmpty can make the image transparent, so this is the colour of the
        // template.
        cacheColor_ = color;
        if (needAutoSize_ || targetTransform_)
            rectTransform_ = RectTransform;
        // A design size of zero means the size the rectangle has now, before any picture is
        // fitted.
        if (needAutoSize_ && designSize_ == Vector2.Zero)
            designSize_ = RectTransform.Rect.Size;
    }

    public override void UnInit()
    {
        // The base calls ClearAll, which still needs the kept colour and size.
        base.UnInit();
        initDirty_ = false;
    }

    public override void ClearAll()
    {
        base.ClearAll();
        // It may have waited unseen for its first picture.
        Tint(cacheColor_);
        if (needAutoSize_ && rectTransform_)
            SetSize(designSize_);
    }

    /// <param name="callback">Follows in any case.</param>
    public void SetImage(string address, Action? callback = null, Action<Exception>? onException = null) =>
        AsyncSetImage(address).Deliver(callback, onException);

    /// <summary>While a picture is loaded, it shows with that.</summary>
    public override void SetColor(Color color)
    {
        cacheColor_ = color;
        // During a load the colour is only kept; OnLoaded applies it.
        if (!IsLoading)
            Tint(color);
    }

    /// <summary>
    /// The component stays enabled. Tint goes past SetColor, so cacheColor_ keeps its value.
    /// </summary>
    private protected override void HideEmpty() => Tint(default);

    /// <summary>It takes the picture away.</summary>
    private protected override void OnEmptyAddress()
    {
        Sprite = null;
        loadSprite_.Release();
        // Brings the kept colour back; the fitting stops early, as there is no sprite.
        OnLoaded();
    }

    private protected override void OnLoaded()
    {
        base.OnLoaded();
        Tint(cacheColor_);
        if (needAutoSize_)
            processSize();
    }

    protected override void Update()
    {
        if (!targetTransform_ || !rectTransform_)
            return;
        var away = rectTransform_!.Position - targetTransform_!.Position;
        var pitch = Mathf.Repeat(ZMathExtension.LookRotation(away).EulerAngles.X, 360);
        // Pitch alone does not tell left from right, so it is mirrored when the target lies to the
        // left: a pitch of 30 stays 30 for a negative X and becomes 150 for a positive one.
        rectTransform_.LocalEulerAngles = new(0, 0, away.X > 0 ? 180 - pitch : pitch);
    }

    /// <summary>Only ever smaller than the sprite.</summary>
    void processSize()
    {
        if (!Sprite)
            return;
        var size = Sprite!.Rect.Size / PixelsPerUnit;
        // The divisor is at least 1. In a box of 100 by 100 a sprite of 200 by 100 is divided by 2
        // and becomes 100 by 50, while one of 50 by 50 keeps its size.
        SetSize(size / Math.Max(1, Math.Max(size.X / designSize_.X, size.Y / designSize_.Y)));
    }

    void SetSize(Vector2 size) => RectTransform.SetWidthAndHeight(size.X, size.Y);
}
