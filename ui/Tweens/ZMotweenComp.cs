using VeltEngine.Motween;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>
/// Changes its object over time with one call. There is one tween for each property: the next starts from where the last one
/// got to. Clearing goes back to where the last one of each property began.
/// </summary>
public sealed class ZMotweenComp : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "motween";
    public const string SHORT_NAME = "motween";

    bool initDirty_;
    CanvasGroup? canvasGroup_;
    Graphic? graphic_;

    /// <summary>That of the canvas group before the first fade.</summary>
    float? firstAlpha_;

    // They stay after their end, so that they can be rewound.
    Tween? moveTween_, anchorTween_, rotTween_, scaleTween_, groupTween_, colorTween_, doImageFillAmountTween_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public RectTransform RectTransform => (RectTransform)Transform;
    public Transform Trans => Transform;
    public CanvasGroup CanvasGroup => canvasGroup_ ? canvasGroup_! : canvasGroup_ = GetComponent<CanvasGroup>() ?? Scenode.AddComponent<CanvasGroup>();
    public Graphic? Graphic => graphic_ ? graphic_ : graphic_ = GetComponent<Graphic>();

    float FillAmount
    {
        get => (Graphic as Image)?.FillAmount ?? 0;
        set
        {
            if (Graphic is Image image)
                image.FillAmount = value;
        }
    }

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        if (firstAlpha_ is { } alpha && canvasGroup_)
            canvasGroup_!.Alpha = alpha;
        firstAlpha_ = null;
    }

    public void ClearAll()
    {
        killTween(ref moveTween_, rewind: true);
        killTween(ref anchorTween_, rewind: true);
        killTween(ref rotTween_, rewind: true);
        killTween(ref scaleTween_, rewind: true);
        killTween(ref groupTween_, rewind: true);
        killTween(ref colorTween_, rewind: true);
        killTween(ref doImageFillAmountTween_, rewind: true);
        Tweens.Kill(this);
    }

    /// <param name="endValue">In the world.</param>
    /// <param name="snapping">Only whole numbers.</param>
    public void DoMove(Vector3 endValue, float duration, bool snapping) =>
        Put(ref moveTween_, Tweens.To(() => Transform.Position, v => Transform.Position = v, endValue, duration).Snapping(snapping));

    public void DoAnchorPosMove(Vector2 endValue, float duration, bool snapping) =>
        Put(ref anchorTween_, Tweens.To(() => RectTransform.AnchoredPosition, v => RectTransform.AnchoredPosition = v, endValue, duration).Snapping(snapping))
            .SetEase(EaseKind.Linear);

    /// <param name="endValue">Angles in degrees.</param>
    /// <param name="snapping">Goes the shortest way, and not over full turns.</param>
    public void DoRot(Vector3 endValue, float duration, bool snapping) =>
        Put(ref rotTween_, Tweens.Rotate(() => Transform.Rotation, v => Transform.Rotation = v, endValue, duration).RotateMode(snapping ? RotateMode.Shortest : RotateMode.FullEuler));

    public void DoScale(Vector3 endValue, float duration, bool snapping) => Scale(endValue, duration, snapping);

    /// <param name="callback">Not called when another scaling takes over.</param>
    public void DoScaleWithCallBack(Vector3 endValue, float duration, bool snapping, Action? callback) => Scale(endValue, duration, snapping).OnComplete = callback;

    /// <summary>There and back until something else scales the object.</summary>
    public void DoScaleYoyo(Vector3 endValue, float duration, bool snapping) =>
        Scale(endValue, duration, snapping).SetEase(EaseKind.OutQuad).SetLoops(-1, LoopKind.Yoyo);

    /// <param name="completeCallback">Not called when another fade takes over.</param>
    public void DoCanvasGroup(float endValue, float duration, bool snapping, Action? completeCallback) => Fade(endValue, duration, snapping).OnComplete = completeCallback;

    /// <summary>There and back until something else fades the object.</summary>
    public void DoCanvasGroupYoyo(float endValue, float duration, bool snapping) => Fade(endValue, duration, snapping).SetLoops(-1, LoopKind.Yoyo);

    public void DoImageFillAmount(float endValue, float duration, bool snapping)
    {
        if (HasGraphic())
            Put(ref doImageFillAmountTween_, Tweens.To(() => FillAmount, v => FillAmount = v, endValue, duration).Snapping(snapping));
    }

    /// <param name="snapping">Changes only the alpha.</param>
    public void DoColor(Color endValue, float duration, bool snapping)
    {
        if (HasGraphic())
            Put(ref colorTween_, Tweens.To(() => Graphic!.color, v => Graphic!.color = v, endValue, duration).AlphaOnly(snapping));
    }

    /// <summary>Any number of these run side by side.</summary>
    public void DoFloat(float startValue, float endValue, float duration, Action<float> setter, bool snapping)
    {
        var value = startValue;
        Tweens.To(() => value, v => setter(value = v), endValue, duration).Snapping(snapping).SetEase(EaseKind.Linear).SetTarget(this);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    Tween Scale(Vector3 endValue, float duration, bool snapping) =>
        Put(ref scaleTween_, Tweens.To(() => Transform.LocalScale, v => Transform.LocalScale = v, endValue, duration).Snapping(snapping));

    Tween Fade(float endValue, float duration, bool snapping)
    {
        firstAlpha_ ??= CanvasGroup.Alpha;
        return Put(ref groupTween_, Tweens.To(() => CanvasGroup.Alpha, v => CanvasGroup.Alpha = v, endValue, duration).Snapping(snapping)).SetEase(EaseKind.OutQuad);
    }

    Tween Put(ref Tween? slot, Tween tween)
    {
        killTween(ref slot, rewind: false);
        return slot = tween.SetTarget(Transform).SetAutoKill(false);
    }

    static void killTween(ref Tween? slot, bool rewind)
    {
        var tween = slot;
        slot = null;
        if (rewind)
            tween?.Rewind();
        tween?.Kill();
    }

    bool HasGraphic()
    {
        if (Graphic)
            return true;
        ZDebug.LogError("this is not attached to any graphic  : " + Name);
        return false;
    }
}
