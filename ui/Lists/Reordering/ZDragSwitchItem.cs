/*
 * Passes the pointer's drag calls to the ZDragSwitchRect on its parent, which decides whether and
 * where the item moves. That rect calls back through MoveToLocalPosition, which slides the item
 * with a tween. FindRect looks at the parent again when a drag or a slide begins; the later steps
 * and OnDisable use the rect found then.
 */
using VeltEngine.EventSystems;
using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>An item that can be drawn to another place among its neighbours.</summary>
public sealed class ZDragSwitchItem : VeltBehaviour, IWidget, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    public const string DEFAULT_NAME = "ZDragSwitchItem";
    public const string SHORT_NAME = "DragSwitchItem";

    /// <summary>Shows while the item is drawn.</summary>
    [SerializeField] ZWidget? dragImg_;

    ZDragSwitchRect? dragSwitchRect_;
    Tween? localMoveTween_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;
    public RectTransform RectTrans => (RectTransform)Transform;

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll()
    {
        localMoveTween_?.Kill();
        localMoveTween_ = null;
    }

    public void OnBeginDrag(PointerEventData eventData)
    {
        FindRect();
        if (dragSwitchRect_)
            dragSwitchRect_!.OnItemBeginDrag(this, eventData);
        if (dragImg_)
            dragImg_!.SetVisible(true, true);
    }

    public void OnDrag(PointerEventData eventData)
    {
        if (dragSwitchRect_)
            dragSwitchRect_!.OnItemDrag(this, eventData);
    }

    public void OnEndDrag(PointerEventData eventData)
    {
        if (dragSwitchRect_)
            dragSwitchRect_!.OnItemEndDrag(this, eventData);
        if (dragImg_)
            dragImg_!.SetVisible(false, true);
    }

    public void MoveToLocalPosition(Vector2 endValue, float duration, Action? onComplete)
    {
        // An item that is pushed aside has had no OnBeginDrag, so the rect is looked up here as
        // well; OnDisable needs it for Forget.
        FindRect();
        // Two running tweens would both write LocalPosition, so the earlier one ends first.
        localMoveTween_?.Kill();
        localMoveTween_ = Tweens.To(() => (Vector2)Transform.LocalPosition, at => Transform.LocalPosition = at, endValue, duration);
        localMoveTween_.OnComplete = onComplete;
    }

    /// <summary>A drag or slide that is cut short ends here.</summary>
    protected override void OnDisable()
    {
        // With the slide killed, Forget must release the item in the rect: as long as the rect
        // holds it, the layout stays off, and a held curDragItem_ keeps other drags from
        // beginning.
        ClearAll();
        if (dragSwitchRect_)
            dragSwitchRect_!.Forget(this);
    }

    protected override void OnDestroy() => UnInit();

    void FindRect() => dragSwitchRect_ = Transform.Parent?.GetComponent<ZDragSwitchRect>();
}
