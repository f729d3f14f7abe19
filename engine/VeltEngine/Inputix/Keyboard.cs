/*
 * Passes questions about keys on to Input; AnyButton ends just below Mouse0, so mouse and pad
 * codes don't count.
 */
using VeltEngine;

namespace Inputix;

public sealed class Keyboard() : Controller(new(0, ControllerKind.Keyboard, default, "Keyboard", default))
{
    public bool GetKey(KeyCode k) => Input.GetKey(k);
    public bool GetKeyDown(KeyCode k) => Input.GetKeyDown(k);
    public bool GetKeyUp(KeyCode k) => Input.GetKeyUp(k);

    public override bool AnyButton() => Input.IsAnyHeld(KeyCode.None, KeyCode.Mouse0 - 1);
}
