/*
 * Tells whether the view is independent; false by default.
 */
namespace Orvex.ZGame;

public struct LocalAttrIsIndependentView
{
    public bool Value;
}
