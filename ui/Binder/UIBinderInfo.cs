namespace Orvex.ZUi;

/// <summary>One named component of a view.</summary>
[Serializable]
public sealed class UIBinderInfo
{
    public string Name = "";
    public UIBinderType Type;
    public Component? Comp;

    /// <summary>The component's object can be shown and hidden through <see cref="UIComp"/>.</summary>
    public bool BindUIComp;
    public ZUIComp? UIComp;

    public UIBinderInfo() { }

    public UIBinderInfo(string name, UIBinderType type, Component? comp, bool bindUIComp) => (Name, Type, Comp, BindUIComp) = (name, type, comp, bindUIComp);

    public bool IsNull => string.IsNullOrEmpty(Name) || !Comp || Type == UIBinderType.Null;

    /// <summary>Scripts need the name for something else.</summary>
    public bool IsNameKeywords => Name is ZUiLuaBind.REF_NAME or ZUiLuaBind.GO_REF_NAME or ZUiLuaBind.TRANS_REF_NAME;

    public Component? GetComponentByType() =>
        !Comp ? null : Type == UIBinderType.Null ? Comp!.Transform as RectTransform : Comp!.GetComponent(Type.ToString());

    public static IEnumerable<UIBinderType> getAllUIBinderTypes() => Enum.GetValues<UIBinderType>();
}
