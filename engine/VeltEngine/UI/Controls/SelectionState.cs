/*
 * Selectable plays animations by these names, so renaming one changes which is looked up.
 */
namespace VeltEngine.UI;

public enum SelectionState { Normal = 0, Highlighted = 1, Pressed = 2, Selected = 3, Disabled = 4 }
