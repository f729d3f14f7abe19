/*
 * Tells whether a dash is going on and keeps its hold time.
 */
namespace Orvex.ZGame;

public struct LocalAttrDashComponent
{
    public bool IsDashing;
    public double HoldTime;
}
