/*
 * Numbers nine places row by row; `Text` casts `TextAnchor` by number, so order matters.
 */
namespace VeltEngine.Sdft;

public enum TextAlignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
