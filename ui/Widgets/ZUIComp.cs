namespace Orvex.ZUi;

/// <summary>Shows and hides its object; to be told in every frame costs nothing.</summary>
public sealed class ZUIComp : ZUIPart
{
    /// <summary>It takes input while it is shown.</summary>
    public bool Interactable = true;

    /// <summary>It never takes part in the layout.</summary>
    public bool IgnoreLayout;

    ZUIDepth? uiDepth_;

    /// <summary>Unknown until somebody asks, who may be awake earlier.</summary>
    bool? isVisible_;

    public bool IsVisible => isVisible_ ??= CanvasGroup.Alpha != 0;

    public CanvasGroup CanvasGroup => Look(ref FoundGroup, ZUiRoot.CANVAS_GROUP, isAdded: true)!;

    public ZUIDepth? UIDepth => GetUIDepth(true);

    /// <summary>Only the first search may add one.</summary>
    public ZUIDepth? GetUIDepth(bool isAddWhenNotFound) => Look(ref uiDepth_, ZUiRoot.ZUI_DEPTH, isAddWhenNotFound);

    /// <param name="force">Applies the state even when it is the present one.</param>
    public void SetVisible(bool visible, bool force)
    {
        if (visible == IsVisible && !force)
            return;
        Show(CanvasGroup, visible, Interactable);
        if (LayoutElement is { } element && !(visible && IgnoreLayout))
            element.IgnoreLayout = !visible;
        isVisible_ = visible;
    }

    protected override void Awake() => _ = IsVisible;
}
