/*
 * Sizes its rectangle from the canvas size and the design size, in the way CurFitType names.
 * OnEnable takes the design ratio, fits once and registers SetFullRect for changes of resolution.
 * OnDisable takes that registration back, and the next OnEnable fits anew to catch up with what
 * was missed.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Fits something that was drawn for one resolution to the canvas there is, and again whenever that changes.</summary>
public sealed class ZAspectFitter : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZAspectFitter";
    public const string SHORT_NAME = "Fitter";

    /// <summary>Keeps a cover from ending just before the last pixel.</summary>
    const float SCALE_PRECISION = 0.0001f;

    public int DesignWidth = 1920;
    public int DesignHeight = 1080;
    public ScreenFitType CurFitType = ScreenFitType.FullScreenOutSide;

    /// <summary>
    /// One object for both calls, so that what OnDisable takes off is what OnEnable registered.
    /// </summary>
    readonly ZEventHandler resolutionChangeEvent_;
    /// <summary>
    /// Zero until the first OnEnable, and SetFullRect does nothing till then. Later changes of
    /// DesignWidth or DesignHeight reach it only when the component is enabled again.
    /// </summary>
    float designWHRate_;

    public ZAspectFitter() => resolutionChangeEvent_ = new(SetFullRect);

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }

    public void SetFullRect()
    {
        if (designWHRate_ == 0 || CurFitType == ScreenFitType.None)
            return;
        var canvas = ZUiRoot.Instance.CurCanvasSize;
        // The larger of the two ratios, so that the canvas is covered: 1920 x 1080 on a canvas of
        // 2400 x 1080 takes 2400 / 1920 = 1.25 and becomes about 2400 x 1350.
        var scale = SCALE_PRECISION + (designWHRate_ > canvas.X / canvas.Y ? canvas.Y / DesignHeight : canvas.X / DesignWidth);
        var rect = (RectTransform)Transform;
        switch (CurFitType)
        {
            case ScreenFitType.FitWidth:
                rect.SetSizeWithCurrentAnchors(Axis.Horizontal, Math.Min(scale * DesignWidth, canvas.X));
                break;
            case ScreenFitType.FitHeight:
                rect.SetSizeWithCurrentAnchors(Axis.Vertical, Math.Min(scale * DesignHeight, canvas.Y));
                break;
            case ScreenFitType.FullScreenInside:
                Centre(rect, DesignWidth, DesignHeight);
                break;
            case ScreenFitType.FullScreenOutSide:
                Centre(rect, scale * DesignWidth, scale * DesignHeight);
                break;
            case ScreenFitType.StretchToScreen:
                Centre(rect, canvas.X, canvas.Y);
                break;
        }
    }

    protected override void OnEnable()
    {
        designWHRate_ = (float)DesignWidth / DesignHeight;
        SetFullRect();
        ZWorld.Instance.RegWorldEvent(EEventLocalType.UIResolutionChange, resolutionChangeEvent_);
    }

    protected override void OnDisable() => ZWorld.Instance.UnregWorldEvent(EEventLocalType.UIResolutionChange, resolutionChangeEvent_);

    static void Centre(RectTransform rect, float width, float height)
    {
        // Joined anchors keep a later change of the parent's size from stretching the rectangle.
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f, 0.5f);
        rect.SetSizeWithCurrentAnchors(Axis.Horizontal, width);
        rect.SetSizeWithCurrentAnchors(Axis.Vertical, height);
    }
}
