using ZResource;

namespace Orvex.ZUi;

/// <summary>
/// Names components of a view for scripts and other code, which show and hide them here. When the view is put away, all widgets in
/// it end; they start again when it is taken out.
/// </summary>
public sealed partial class ZUIBinder : VeltBehaviour
{
    public List<UIBinderInfo> UIBinderList = [];

    /// <summary>Asked after the first list; but scripts see these where both have a name.</summary>
    public List<UIBinderInfo> OverrideUIBinderList = [];

    ZUIComp? uiComp_;

    /// <summary>By the id of the component's object; made at the first search by component.</summary>
    ZDictionary<int, UIBinderInfo>? uiBinderDict_;

    /// <summary>While the view is put away.</summary>
    List<IWidget>? ended_;

    /// <summary>That of the binder's own object.</summary>
    public ZUIComp? UIComp => uiComp_ ? uiComp_ : uiComp_ = GetComponent<ZUIComp>();

    public ZUIComp? GetUIComp(Component comp) => GetBinderInfoByComp(comp)?.UIComp is { } found && found ? found : null;

    public void SetVisible(Component comp, bool isVisible, bool force)
    {
        if (GetUIComp(comp) is { } found)
            found.SetVisible(isVisible, force);
        else
            ZDebug.LogError("[ZUIBinder] can not find ZUIComp, binder name = {0}, node name = {1}", ZTransformUtility.GetHierarchyPath(Transform), comp.Name);
    }

    public Component? GetBinderInfoComponent(string name) =>
        (UIBinderList.Find(info => info.Name == name) ?? OverrideUIBinderList.Find(info => info.Name == name))?.Comp;

    /// <summary>The first entry of the component's object.</summary>
    public UIBinderInfo? GetBinderInfoByComp(Component comp)
    {
        var count = UIBinderList.Count + OverrideUIBinderList.Count;
        if (count == 0)
            return null;
        if (uiBinderDict_ == null)
        {
            uiBinderDict_ = ZDictionary<int, UIBinderInfo>.Rent(count);
            UIBinderList.ForEach(Index);
            OverrideUIBinderList.ForEach(Index);
        }
        return uiBinderDict_.TryGetValue(comp.Scenode.InstanceId, out var found) ? found : null;
    }

    protected override void OnTransformParentChanged()
    {
        if (ZResLoader.Instance.CheckInPool(Scenode) == (ended_ != null))
            return;
        if (ended_ is { } resting)
        {
            ended_ = null;
            foreach (var widget in resting)
                if ((VeltObject)widget)
                    Guard(widget.Init);
        }
        // What is bound in parts of the view ends with the whole.
        else if (!Transform.Parent?.GetComponentInParent<ZUIBinder>(true))
        {
            GetComponentsInChildren(true, ended_ = []);
            ended_.RemoveAll(widget => widget is not VeltBehaviour { IsAwake: true });
            foreach (var widget in ended_)
                Guard(widget.UnInit);
        }
    }

    protected override void OnDestroy() => ZDictionary<int, UIBinderInfo>.Return(ref uiBinderDict_);

    static void Guard(Action change)
    {
        try
        {
            change();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    void Index(UIBinderInfo info)
    {
        if (info.Comp is not { } comp || !comp || uiBinderDict_!.TryAdd(comp.Scenode.InstanceId, info) || !info.BindUIComp)
            return;
        var first = uiBinderDict_![comp.Scenode.InstanceId];
        (first.UIComp, first.BindUIComp) = (info.UIComp, true);
    }
}
