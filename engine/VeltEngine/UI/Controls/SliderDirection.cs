/*
 * Track takes values below BottomToTop as horizontal, so the order matters.
 */
namespace VeltEngine.UI;

public enum SliderDirection { LeftToRight = 0, RightToLeft = 1, BottomToTop = 2, TopToBottom = 3 }
