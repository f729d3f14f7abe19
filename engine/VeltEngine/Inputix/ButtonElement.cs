/*
 * Keeps whether a button is down and which edges came since the last BeginFrame; a press and
 * release in between leave both edges set.
 */
namespace Inputix;

public sealed class ButtonElement(int id) : Element(id)
{
    public bool Value { get; private set; }
    public bool JustPressed { get; private set; }
    public bool JustReleased { get; private set; }

    internal void BeginFrame() => JustPressed = JustReleased = false;

    internal void Set(bool isDown)
    {
        if (isDown == Value)
            return;
        Value = isDown;
        JustPressed |= isDown;
        JustReleased |= !isDown;
    }
}
