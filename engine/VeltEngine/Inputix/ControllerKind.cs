/*
 * Tells controllers apart by kind, with each number written out explicitly.
 */
namespace Inputix;

public enum ControllerKind
{
    Keyboard = 0,
    Mouse = 1,
    Joystick = 2,
    Custom = 20,
}
