/*
 * Binds the base class to the vertical axis: GetDimension reads Y out of a vector, and GetVector
 * puts a length back into Y with X at 0, so 120 becomes (0, 120).
 */
namespace Orvex.ZUi;

/// <summary>A list from top to bottom.</summary>
public sealed class ZLoopVerticalScrollRect : ZLoopScrollRect
{
    public const string DEFAULT_NAME = "ZLoopVerticalScrollRect";
    public const string SHORT_NAME = "VLoopScrollRect";

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    protected override Axis Along => Axis.Vertical;

    public float GetScrollHeight() => Content!.Rect.Height;

    public float GetViewPortHeight() => ViewRect.Rect.Height;

    protected override float GetDimension(Vector2 vector) => vector.Y;

    protected override Vector2 GetVector(float value) => new(0, value);
}
