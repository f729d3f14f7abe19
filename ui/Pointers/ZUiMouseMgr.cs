namespace Orvex.ZUi;

/// <summary>Where parts of views announce themselves that would decide on the cursor. Scripts do that so far, so none is kept.</summary>
public sealed class ZUiMouseMgr : ZSingleton<ZUiMouseMgr>, ILifecycle
{
    ZHashSet<ZUiMouse>? uiElements_;

    public void Init() => uiElements_ = ZHashSet<ZUiMouse>.Rent();

    public void UnInit() => ZHashSet<ZUiMouse>.Return(ref uiElements_);

    public void RegisterUIElement(ZUiMouse uiElement) { }

    public void UnregisterUIElement(ZUiMouse uiElement) { }

    public void UpdateCursorVisibility() { }

    public bool GetCursorVisible() => uiElements_?.Count > 0;
}
