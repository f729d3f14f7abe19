namespace Orvex.ZUi;

/// <summary>Names components of a view for scripts and other code, which show and hide them here.</summary>
public sealed partial class ZUIBinder : VeltBehaviour
{
    public List<UIBinderInfo> UIBinderList = [];

    /// <summary>Asked after the first list; but scripts see these where both have a name.</summary>
    public List<UIBinderInfo> OverrideUIBinderList = [];

    ZUIComp? uiComp_;

    /// <summary>By the id of the component's object; made at the first search by component.</summary>
    ZDictionary<int, UIBinderInfo>? uiBinderDict_;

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

    protected override void OnDestroy() => ZDictionary<int, UIBinderInfo>.Return(ref uiBinderDict_);

    void Index(UIBinderInfo info)
    {
        if (info.Comp is not { } comp || !comp || uiBinderDict_!.TryAdd(comp.Scenode.InstanceId, info) || !info.BindUIComp)
            return;
        var first = uiBinderDict_![comp.Scenode.InstanceId];
        (first.UIComp, first.BindUIComp) = (info.UIComp, true);
    }
}
