/*
 * Tells presses, releases and changes of value apart for delegates.
 */
namespace Inputix;

public enum ActionEventKind
{
    ButtonPressed,
    ButtonReleased,
    AxisChanged,
}
