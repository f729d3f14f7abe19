/*
 * Holds one colour for each corner, compared by value.
 */
namespace VeltEngine.Sdft;

public record struct CornerColors(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight);
