/*
 * Layout group that arranges children in equal cells. It overrides the three steps LayoutGroup
 * leaves abstract and inherits the horizontal input step.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class GridLayoutGroup : LayoutGroup
{
    public Vector2 CellSize { get; set; }
    public Vector2 Spacing { get; set; }
    public Constraint Constraint { get; set; }
    /// <summary>
    /// Pairs with Constraint; it starts at 0 because no initial value is given.
    /// </summary>
    public int ConstraintCount { get; set; }
    public Corner StartCorner { get; set; }
    public Axis StartAxis { get; set; }
    public override void CalculateLayoutInputVertical() { }
    public override void SetLayoutHorizontal() { }
    public override void SetLayoutVertical() { }
}
