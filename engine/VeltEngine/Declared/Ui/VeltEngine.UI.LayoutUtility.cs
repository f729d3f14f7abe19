/*
 * Static size queries for a rectangle; the axis argument selects width or height, so one method
 * serves both.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public static class LayoutUtility { public static float GetMinSize(RectTransform r, Axis a) => throw null!; public static float GetPreferredSize(RectTransform r, Axis a) => throw null!; public static float GetFlexibleSize(RectTransform r, Axis a) => throw null!; }
