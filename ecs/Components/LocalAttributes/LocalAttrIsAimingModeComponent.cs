/*
 * Tells whether aiming mode is on; false by default.
 */
namespace Orvex.ZGame;

public struct LocalAttrIsAimingModeComponent
{
    public bool Value;
}
