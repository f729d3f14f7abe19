/*
 * Feeds the UI's input module from an IPlayerMousePointer: SetInputSource stores the pointer and
 * makes this component the module's override, and until then the base class answers.
 */
using VeltEngine.EventSystems;

namespace Orvex.ZInput;

/// <summary>Lets the player's pointer, whatever moves it, use the screens.</summary>
public sealed class ZCustomMouseInput : PointerInput
{
    IPlayerMousePointer? inputsource_;

    public override Vector2 mousePosition => inputsource_?.mousePosition ?? base.mousePosition;
    public override Vector2 mouseScrollDelta => inputsource_?.mouseScrollDelta ?? base.mouseScrollDelta;

    public void SetInputSource(IPlayerMousePointer pointer)
    {
        inputsource_ = pointer;
        // The module is looked up on this component's own object; without one the pointer is still
        // stored, but no module is redirected.
        if (GetComponent<InputModule>() is { } module)
            module.InputOverride = this;
    }

    public override bool GetMouseButtonDown(int b) => inputsource_?.GetMouseButtonDown(b) ?? base.GetMouseButtonDown(b);
    public override bool GetMouseButtonUp(int b) => inputsource_?.GetMouseButtonUp(b) ?? base.GetMouseButtonUp(b);
    public override bool GetMouseButton(int b) => inputsource_?.GetMouseButton(b) ?? base.GetMouseButton(b);
}
