namespace Inputix;

/// <param name="Center">What the axis says when it is let go.</param>
/// <param name="DeadZone">As far from there it still counts as at rest.</param>
public readonly record struct AxisCalibration(float Center, float DeadZone, bool IsInverted)
{
    internal float Apply(float value)
    {
        var way = Math.Clamp(value - Center, -1, 1);
        return Math.Abs(way) <= DeadZone ? 0 : IsInverted ? -way : way;
    }
}
