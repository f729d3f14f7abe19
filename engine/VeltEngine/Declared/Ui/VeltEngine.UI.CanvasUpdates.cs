/*
 * Static registry for canvas elements, with separate layout and graphic registration but one
 * Unregister call.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

/// <summary>
/// IsRebuildingLayout lets callers detect a layout pass.
/// </summary>
public static class CanvasUpdates { public static void RegisterLayout(ICanvasElement e) => throw null!; public static void RegisterGraphic(ICanvasElement e) => throw null!; public static void Unregister(ICanvasElement e) => throw null!; public static bool IsRebuildingLayout => throw null!; }
