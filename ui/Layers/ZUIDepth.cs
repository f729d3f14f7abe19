using Orvex.Utility;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>
/// Gives the canvas of its object an order of its own in the view. Views lie ten apart in their layer; what is nested in one
/// adds its offset, and a change at the top goes down to all of it.
/// </summary>
public sealed class ZUIDepth : VeltBehaviour, IUpdateDepth, IWidget
{
    public const string DEFAULT_NAME = "UIDepth";
    public const string SHORT_NAME = "UIDepth";

    const int OrdersOfView = 10;

    [SerializeField] int offsetDepth_;
    [SerializeField] bool isOverrideSorting_;
    [SerializeField] List<Component> updateDepthComponentList_ = [];

    readonly List<IUpdateDepth> updateDepthList_ = [];
    Canvas? canvas_;
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public IUpdateDepth? ParentDepth { get; set; }

    public int Depth { get; private set; }

    /// <summary>Without a parent a new one counts from the next update on.</summary>
    public int OffsetDepth
    {
        get => offsetDepth_;
        set
        {
            if (offsetDepth_ == value)
                return;
            offsetDepth_ = value;
            if (ParentDepth is { } parent)
                UpdateDepth(parent.Depth);
        }
    }

    /// <summary>The canvas has its own order even without an offset. Switching that off shows with the next update.</summary>
    public bool IsOverrideSorting
    {
        get => isOverrideSorting_;
        set
        {
            if (isOverrideSorting_ == value)
                return;
            isOverrideSorting_ = value;
            if (HasOwnOrder && Canvas is { } canvas)
                canvas.OverrideSorting = true;
        }
    }

    public Canvas? Canvas
    {
        get
        {
            if (canvas_)
                return canvas_;
            canvas_ = Scenode.GetOrAddComponent<Canvas>();
            Scenode.GetOrAddComponent<GraphicRaycaster>();
            return canvas_;
        }
    }

    bool HasOwnOrder => offsetDepth_ != 0 || isOverrideSorting_;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        foreach (var component in updateDepthComponentList_)
            if (component is IUpdateDepth child && component && !updateDepthList_.Contains(child))
                updateDepthList_.Add(child);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        UnRegisterFromParentDepth();
        updateDepthList_.Clear();
    }

    public void ClearAll() { }

    public void UpdateDepth(int depth, bool forceUpdate = false)
    {
        depth += offsetDepth_;
        if (depth == Depth && !forceUpdate)
            return;
        Depth = depth;
        if (Canvas is { } canvas)
        {
            canvas.OverrideSorting = HasOwnOrder;
            if (HasOwnOrder)
                canvas.SortingOrder = depth;
        }
        for (var i = 0; i < updateDepthList_.Count; i++)
            if (updateDepthList_[i] is not VeltObject child || child)
                updateDepthList_[i].UpdateDepth(depth, forceUpdate);
    }

    /// <summary>For the top of a view that lies in a layer, by its place among the views there.</summary>
    public void UpdateViewDepth(int layer)
    {
        IsOverrideSorting = true;
        UpdateDepth(ZUiRoot.Instance.UILayerManager.GetLayerSortingOrder((EUiLayer)layer) + OrdersOfView * Transform.SiblingIndex);
    }

    public void AddChildDepth(IUpdateDepth? childDepth)
    {
        if (childDepth == null)
            return;
        if (!updateDepthList_.Contains(childDepth))
            updateDepthList_.Add(childDepth);
        childDepth.ParentDepth = this;
        childDepth.UpdateDepth(Depth, false);
    }

    public void RemoveChildDepth(IUpdateDepth? childDepth)
    {
        if (childDepth == null)
            return;
        updateDepthList_.Remove(childDepth);
        childDepth.ParentDepth = null;
    }

    public void RegisterToParentDepthByTransfrom(Transform? parentTrans)
    {
        if (parentTrans && parentTrans!.GetComponent<ZUIDepth>() is { } parent)
            parent.AddChildDepth(this);
    }

    public void UnRegisterFromParentDepth() => ParentDepth?.RemoveChildDepth(this);

    protected override void Awake()
    {
        if (Canvas is { } canvas)
            canvas.AdditionalChannels = ShaderChannels.Uv1 | ShaderChannels.Uv2 | ShaderChannels.Uv3;
        Init();
    }

    protected override void OnDestroy() => UnInit();
}
