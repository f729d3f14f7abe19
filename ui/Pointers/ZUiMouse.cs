namespace Orvex.ZUi;

/// <summary>Marks a part of a view that has a say in whether the cursor shows.</summary>
public sealed class ZUiMouse : VeltBehaviour, IWidget
{
    public bool IsCursorVisible = true;

    public string DefaultName => "ZUiMouse";
    public string ShortName => "UiMouse";

    public void Init() => ZUiMouseMgr.Instance.RegisterUIElement(this);

    public void UnInit() => ZUiMouseMgr.Instance.UnregisterUIElement(this);

    public void ClearAll() { }
}
