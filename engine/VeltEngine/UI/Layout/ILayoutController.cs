/*
 * Sets rectangles in two passes, because LayoutRebuilder finishes the widths of a tree before it
 * asks for heights.
 */
namespace VeltEngine.UI;

public interface ILayoutController { void SetLayoutHorizontal(); void SetLayoutVertical(); }
