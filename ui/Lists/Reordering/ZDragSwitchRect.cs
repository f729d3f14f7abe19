using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lets the player put items in another order: one that is drawn over another takes its place. The layout rests meanwhile.</summary>
public sealed class ZDragSwitchRect : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZDragSwitchRect";
    public const string SHORT_NAME = "DragSwitchRect";

    public bool interactable;

    /// <summary>The ways in which an item follows the pointer.</summary>
    public bool Horizontal, Vertical;
    public RectTransform? Content;

    [SerializeField] float moveDuration_ = 1;

    ZVeltEvent? onSwitchComplete_;

    /// <summary>From the start of its drag until it is in its new place.</summary>
    ZDragSwitchItem? curDragItem_;

    /// <summary>It slides out of the way.</summary>
    ZDragSwitchItem? switched;

    /// <summary>Where the drawn item will be.</summary>
    Vector2 dragItemEndPos_;
    bool isPlayingEndAnim_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }

    public void UnInit()
    {
        ClearAll();
        (curDragItem_, switched, isPlayingEndAnim_) = (null, null, false);
        refreshLayoutEnabled();
    }

    public void ClearAll() => onSwitchComplete_?.RemoveAllListeners();

    /// <param name="func">Hears when an item is in its new place.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => (onSwitchComplete_ ??= new()).AddListener(func, clear);

    public void OnItemBeginDrag(ZDragSwitchItem dragItem, PointerEventData eventData)
    {
        if (!Content)
        {
            ZDebug.LogError("content is null！");
            return;
        }
        if (curDragItem_ || !interactable)
            return;
        (curDragItem_, dragItemEndPos_) = (dragItem, (Vector2)dragItem.Transform.LocalPosition);
        refreshLayoutEnabled();
    }

    public void OnItemDrag(ZDragSwitchItem dragItem, PointerEventData eventData)
    {
        if (dragItem != curDragItem_ || !interactable || isPlayingEndAnim_)
            return;
        var camera = ZUiRoot.Instance.UICam;
        if (RectUtility.ScreenToLocal(Content!, eventData.Position, camera, out var pointer))
        {
            var at = dragItem.Transform.LocalPosition;
            dragItem.Transform.LocalPosition = new(Horizontal ? pointer.X : at.X, Vertical ? pointer.Y : at.Y);
        }
        if (switched)
            return;
        for (var i = 0; i < Content!.ChildCount; i++)
            if (Content.GetChild(i) is { Scenode.ActiveSelf: true } child && child.GetComponent<ZDragSwitchItem>() is { } item
                && item != dragItem && RectUtility.Contains(item.RectTrans, eventData.Position, camera))
            {
                switchItem(dragItem, item);
                return;
            }
    }

    /// <summary>A drop always ends the drag, also when nobody may drag any more.</summary>
    public void OnItemEndDrag(ZDragSwitchItem dragItem, PointerEventData eventData)
    {
        if (dragItem != curDragItem_ || isPlayingEndAnim_)
            return;
        isPlayingEndAnim_ = true;
        dragItem.MoveToLocalPosition(dragItemEndPos_, moveDuration_, () =>
        {
            Forget(dragItem);
            onSwitchComplete_?.Invoke();
        });
    }

    /// <summary>The item moves no more.</summary>
    internal void Forget(ZDragSwitchItem item)
    {
        if (item == curDragItem_)
            (curDragItem_, isPlayingEndAnim_) = (null, false);
        if (item == switched)
            switched = null;
        refreshLayoutEnabled();
    }

    protected override void OnDestroy() => UnInit();

    void switchItem(ZDragSwitchItem dragItem, ZDragSwitchItem toItem)
    {
        var (from, to) = (dragItem.Transform.SiblingIndex, toItem.Transform.SiblingIndex);
        dragItem.Transform.SetSiblingIndex(to);
        toItem.Transform.SetSiblingIndex(from);
        var free = (Vector2)toItem.Transform.LocalPosition;
        switched = toItem;
        toItem.MoveToLocalPosition(dragItemEndPos_, moveDuration_, () => Forget(toItem));
        dragItemEndPos_ = free;
    }

    void refreshLayoutEnabled()
    {
        if (Content && Content!.GetComponent<LayoutGroup>() is { } layout)
            layout.Enabled = !curDragItem_ && !switched;
    }
}
