/*
 * Grid constraint choices; Flexible is zero, so a new GridLayoutGroup starts with it.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public enum Constraint { Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2 }
