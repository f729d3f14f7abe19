/*
 * Scrolls a text sideways through a viewport, provided its preferred width exceeds the viewport's.
 * StartAutoScroll puts the text back at 0, measures it and calls Run, which tweens it across once.
 * Run sets itself as the tween's OnComplete, so passes repeat until StopAutoScroll or OnDestroy
 * kills the tween.
 */
using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>Runs a line of text through a window that is too narrow for it, again and again.</summary>
public sealed class ZSdftTextAutoScroll : VeltBehaviour
{
    static readonly Vector2 LeftMiddle = new(0, 0.5f);

    [SerializeField] RectTransform? viewportRectTrans_;
    [SerializeField] float moveTime_ = 10;

    ZSdftText textComp_ = null!;
    RectTransform textRectTrans_ = null!;
    Tween? sequence_;

    public void StartAutoScroll()
    {
        if (!viewportRectTrans_)
            return;
        StopAutoScroll();
        SetWidth();
        if (textComp_.preferredWidth > viewportRectTrans_!.Rect.Width)
            Run();
    }

    public void StopAutoScroll()
    {
        sequence_?.Kill();
        sequence_ = null;
        MoveTo(0);
    }

    protected override void Awake()
    {
        textComp_ = GetComponent<ZSdftText>()!;
        textRectTrans_ = (RectTransform)Transform;
        // Run's start and end count on this: with pivot and anchors at the left, X is the distance
        // of the text's left edge from its parent's.
        textRectTrans_.Pivot = textRectTrans_.AnchorMin = textRectTrans_.AnchorMax = LeftMiddle;
    }

    protected override void OnDestroy() => sequence_?.Kill();

    void Run()
    {
        SetWidth();
        MoveTo(viewportRectTrans_!.Rect.Width);
        // A text of 500 in a viewport of 200 goes from 200 to -500, and a longer one moves faster,
        // as moveTime_ covers the whole way.
        sequence_ = Tweens.To(() => textRectTrans_.AnchoredPosition.X, MoveTo, -textRectTrans_.Rect.Width, moveTime_).SetEase(EaseKind.Linear);
        sequence_.OnComplete = Run;
    }

    void SetWidth() => textRectTrans_.SetSizeWithCurrentAnchors(Axis.Horizontal, textComp_.preferredWidth);

    void MoveTo(float x) => textRectTrans_.AnchoredPosition = new(x, textRectTrans_.AnchoredPosition.Y);
}
