namespace Orvex.ZUi;

/// <summary>An entry that binders can take over: the component is found by the path of its object below the binder's.</summary>
[Serializable]
public sealed class BinderConfigInfo
{
    public string Name = "";
    public UIBinderType Type;
    public string Path = "";
    public bool BindUIComp;
}
