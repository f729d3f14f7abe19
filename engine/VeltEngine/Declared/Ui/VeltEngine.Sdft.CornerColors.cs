/*
 * Four corner colours compared by value, as record structs are.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public record struct CornerColors(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight);
