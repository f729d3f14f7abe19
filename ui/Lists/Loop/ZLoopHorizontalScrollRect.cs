/*
 * Fits the shared loop list to the X axis: the base class works with lines and distances and asks
 * the overrides for axis, sign and names.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A list from left to right.</summary>
public sealed class ZLoopHorizontalScrollRect : ZLoopScrollRect
{
    public const string DEFAULT_NAME = "ZLoopHorizontalScrollRect";
    public const string SHORT_NAME = "HLoopScrollRect";

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    protected override Axis Along => Axis.Horizontal;

    /// <summary>
    /// Leftward is positive: an X of -30 gives 30, and GetVector turns 30 back into -30.
    /// </summary>
    protected override float GetDimension(Vector2 vector) => -vector.X;

    protected override Vector2 GetVector(float value) => new(-value, 0);

    protected override void Awake()
    {
        base.Awake();
        if (Content && Content!.GetComponent<GridLayoutGroup>() is { Constraint: not Constraint.FixedRowCount } grid)
            ZDebug.LogError($"[ZLoopHorizontalScrollRect] unsupported {grid.GetType().Name} constraint");
    }
}
