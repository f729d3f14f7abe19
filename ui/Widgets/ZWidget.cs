namespace Orvex.ZUi;

/// <summary>The widgets of one object as a group: scripts know it by a name, place it and show it.</summary>
public sealed class ZWidget : ZUIPlacedPart, ILifecycle
{
    [SerializeField] string luaVariableName_ = "";
    [SerializeField] bool bindLua_;
    [SerializeField] bool interactable_ = true;
    [SerializeField] bool ignoreLayout_;

    bool inited_;
    bool awaked_;
    IWidget[]? widgets_;

    /// <summary>Authoring tools enter the group into its container by this name.</summary>
    public string LuaVariableName => luaVariableName_;

    /// <summary>Scripts see the group.</summary>
    public bool BindLua => bindLua_;

    /// <summary>In the order of the object's components.</summary>
    public IWidget[] Widgets => widgets_ ??= FindWidgets();

    public CanvasGroup CanvasGroup => Look(ref FoundGroup, ZUiRoot.CANVAS_GROUP, isAdded: true)!;

    public bool IsVisible => CanvasGroup.Alpha != 0;

    /// <summary>For owners that start the widgets anew while the object stays.</summary>
    public void Init()
    {
        componentFlag_ = 0;
        CanvasGroup.Interactable = interactable_;
        foreach (var widget in Widgets)
            widget.Init();
    }

    public void UnInit()
    {
        componentFlag_ = 0;
        foreach (var widget in Widgets)
            widget.UnInit();
    }

    /// <param name="isCtrlEle">A hidden group also gives up its room in the layout.</param>
    public void SetVisible(bool visible, bool isCtrlEle)
    {
        Show(CanvasGroup, visible, interactable_);
        if (isCtrlEle && LayoutElement is { } element && !(visible && ignoreLayout_))
            element.IgnoreLayout = !visible;
    }

    public void SetAlpha(float alpha) => CanvasGroup.Alpha = alpha;

    public void SetInteractable(bool interactable) => CanvasGroup.Interactable = interactable;

    public void SetBlocksRaycasts(bool blocksRaycasts) => CanvasGroup.BlocksRaycasts = blocksRaycasts;

    public void SetIndex(int index) => Transform.SetSiblingIndex(index);

    public override void SetSize(float x, float y) => RectTransform.SetWidthAndHeight(x, y);

    public override void SetWidth(float width) => RectTransform.SetWidth(width);

    public override void SetHeight(float height) => RectTransform.SetHeight(height);

    public void SetSizeDelta(Vector2 sizeDelta) => RectTransform.SetSizeDelta(sizeDelta.X, sizeDelta.Y);

    public Vector2 GetScale() => new(Transform.LocalScale.X, Transform.LocalScale.Y);

    public void SetWorldRotate(float x, float y, float z) => Transform.Rotation = Quaternion.Euler(x, y, z);

    protected override void Awake()
    {
        SetInited(true);
        awaked_ = true;
    }

    protected override void OnDestroy() => SetInited(false);

    /// <summary>A view that is put away lets go of everything, and starts again when it is taken out.</summary>
    protected override void OnTransformParentChanged()
    {
        if (ZResource.ZResLoader.Instance.CheckInPool(Scenode))
            SetInited(false);
        else if (awaked_)
            SetInited(true);
    }

    void SetInited(bool on)
    {
        if (inited_ == on)
            return;
        inited_ = on;
        foreach (var widget in Widgets)
            if (on)
                widget.Init();
            else
                widget.UnInit();
    }

    IWidget[] FindWidgets()
    {
        var found = new List<IWidget>();
        GetComponents(found);
        return [.. found];
    }
}
