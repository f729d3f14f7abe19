/*
 * Static entry points for layout rebuilds, separating a mark from a forced rebuild.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public static class LayoutRebuilder { public static void MarkForRebuild(RectTransform r) => throw null!; public static void ForceRebuild(RectTransform r) => throw null!; }
