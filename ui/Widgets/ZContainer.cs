using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Names the parts of a view. It starts, ends and shows them as a whole; with a canvas of its own it is drawn only in between.</summary>
public class ZContainer : ZUIPlacedPart, ILifecycle
{
    public const string DEFAULT_NAME = "ZContainer";

    [SerializeField] ZContainerListDictionary subContainers_ = new();
    [SerializeField] ZWidgetListDictionary subWidgets_ = new();
    [SerializeField] bool interactable_ = true;

    Canvas? canvas_;
    ZUIDepth? zuiDepth_;
    ZUiTmpletCacheData? tmpletCacheData_;
    ZUIStyle? uiStyle_;
    bool isDeactivated_;

    public virtual string DefaultName => DEFAULT_NAME;

    public ZContainerListDictionary SubContainers { get => subContainers_; set => subContainers_ = value; }
    public ZWidgetListDictionary SubWidgets { get => subWidgets_; set => subWidgets_ = value; }

    /// <summary>What was last asked for.</summary>
    public bool IsVisible { get; set; }

    /// <summary>Without it the container stays as it is, whatever it is told.</summary>
    public bool CanSetVisible = true;

    public CanvasGroup CanvasGroup => FoundGroup ? FoundGroup! : FoundGroup = GetComponent<CanvasGroup>() ?? Scenode.AddComponent<CanvasGroup>();

    /// <summary>The canvas on this very object. One that exists has a place in the order of drawing.</summary>
    public virtual Canvas? Canvas
    {
        get
        {
            if (!canvas_ && Look(ref canvas_, ZUiRoot.CANVAS) && !Scenode.TryGetComponent<ZUIDepth>(out _))
                Scenode.AddComponent<ZUIDepth>();
            return canvas_;
        }
    }

    /// <summary>From the second read on, the object follows its parent's order again until it gets a new one.</summary>
    public virtual ZUIDepth? ZUIDepth
    {
        get
        {
            if (zuiDepth_)
                zuiDepth_!.IsOverrideSorting = false;
            else
                zuiDepth_ = GetComponent<ZUIDepth>();
            return zuiDepth_;
        }
    }

    public ZUiTmpletCacheData TmpletCacheData =>
        tmpletCacheData_ = GetComponent<ZUiTmpletCacheData>() ?? Scenode.AddComponent<ZUiTmpletCacheData>();

    public ZUIStyle? UIStyle => uiStyle_ ? uiStyle_ : uiStyle_ = GetComponent<ZUIStyle>();

    public virtual void Init()
    {
        componentFlag_ = 0;
        if (Canvas is { } canvas)
            canvas.Enabled = true;
        IsVisible = true;
        var (entries, containers) = (0, 0);
        try
        {
            foreach (var list in subContainers_.Values)
            {
                entries++;
                foreach (var container in list)
                {
                    container.Init();
                    containers++;
                }
            }
        }
        catch (Exception e)
        {
            ZDebug.LogError("[ZContainner] init exception {0} {1} {2}", entries, containers, e.ToString());
        }
    }

    public virtual void UnInit()
    {
        componentFlag_ = 0;
        if (Canvas is { } canvas)
            canvas.Enabled = false;
        try
        {
            foreach (var list in subContainers_.Values)
                for (var i = 0; i < list.Count; i++)
                    if (list[i])
                        list[i].UnInit();
                    else
                        ZDebug.LogError("{0} SubContainers[{1}] is null", Name, i);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    /// <summary>Without a canvas group the object itself is switched.</summary>
    /// <param name="isCtrlEle">A hidden container also gives up its room in the layout.</param>
    public virtual void SetVisible(bool visible, bool isCtrlEle)
    {
        IsVisible = visible;
        if (!CanSetVisible)
            return;
        var group = Look(ref FoundGroup, ZUiRoot.CANVAS_GROUP);
        // It may have got a group since it was switched off.
        if (group == null || visible && isDeactivated_)
        {
            Scenode.SetActiveEx(visible);
            isDeactivated_ = !visible;
        }
        if (group == null)
            return;
        Show(group, visible, interactable_);
        if (isCtrlEle && LayoutElement is { } element)
            element.IgnoreLayout = !visible;
    }

    public void SetAlpha(float alpha) => CanvasGroup.Alpha = alpha;

    public void SetWorldPosition(Vector3 worldPos) => Transform.Position = worldPos;

    public override void SetSize(float x, float y) => RectTransform.SetSizeDelta(x, y);

    public override void SetWidth(float width) => RectTransform.SetSizeDelta(width, RectTransform.SizeDelta.Y);

    public override void SetHeight(float height) => RectTransform.SetSizeDelta(RectTransform.SizeDelta.X, height);

    public override void SetOffSetMin(float left, float bottom)
    {
        base.SetOffSetMin(left, bottom);
        Flatten();
    }

    public override void SetOffSetMax(float right, float top)
    {
        base.SetOffSetMax(right, top);
        Flatten();
    }

    public void MarkLayoutForRebuild() => LayoutRebuilder.MarkForRebuild(RectTransform);

    public void ForceRebuildLayoutImmediate() => LayoutRebuilder.ForceRebuild(RectTransform);
}
