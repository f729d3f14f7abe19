/*
 * GridLayoutGroup mirrors columns for right corners, rows for lower ones.
 */
namespace VeltEngine.UI;

public enum Corner { UpperLeft = 0, UpperRight = 1, LowerLeft = 2, LowerRight = 3 }
