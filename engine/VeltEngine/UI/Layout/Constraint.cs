/*
 * Tells GridLayoutGroup whether its columns, its rows or neither are fixed.
 */
namespace VeltEngine.UI;

public enum Constraint { Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2 }
