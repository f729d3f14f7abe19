/*
 * Collects the graphics under a screen point, front to back, so that the first entry is what the
 * pointer is over. All walks the canvases and Add the drawn items of each, both from the end, and
 * PassesFilters lets filters on the graphic and its ancestors refuse the point. The caller owns
 * the list, which is emptied first.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Hits on the canvases as they were drawn last.</summary>
internal static class UIRaycast
{
    /// <summary>Front to back.</summary>
    public static void All(Vector2 screen, List<RaycastResult> into)
    {
        into.Clear();
        var canvases = CanvasOrder.BackToFront();
        for (var i = canvases.Count - 1; i >= 0; i--)
            Add(canvases[i], screen, into);
    }

    static void Add(Canvas canvas, Vector2 screen, List<RaycastResult> into)
    {
        var items = canvas.Batches.Items;
        var camera = canvas.Root.EventCamera;
        // The raycaster is looked up again only when the canvas differs from that of the item
        // before.
        var (asked, raycaster) = (default(Canvas), default(GraphicRaycaster));
        for (var i = items.Count - 1; i >= 0; i--)
        {
            var item = items[i];
            // Items date from the last drawing, so their graphics may have been destroyed or
            // switched off since.
            if (!item.TakesHits || !item.Graphic || !item.Graphic.IsActiveAndEnabled)
                continue;
            if (!ReferenceEquals(asked, item.Canvas))
                (asked, raycaster) = (item.Canvas, item.Canvas.GetComponent<GraphicRaycaster>());
            if (raycaster is not { IsActiveAndEnabled: true }
                || !RectUtility.Contains(item.Graphic.RectTransform, screen, camera) || !PassesFilters(item.Graphic.Transform, screen, camera))
                continue;
            // Depth is the place in drawing order: within one canvas, higher is further in front.
            into.Add(new RaycastResult { Scenode = item.Graphic.Scenode, Module = raycaster, SortingOrder = canvas.SortingOrder, Depth = i, ScreenPosition = screen });
        }
    }

    /// <summary>A canvas with an order of its own stands outside of the masks above it.</summary>
    static bool PassesFilters(Transform? at, Vector2 screen, Camera? camera)
    {
        // The object where the climb ends still has its own filters asked; only those above it are
        // left out. An open dropdown list thus takes hits outside a masked panel around it.
        for (; at is not null; at = at is RectTransform { Canvas.OverrideSorting: true } ? null : at.Parent)
            foreach (var component in at.Scenode.Components)
                if (component is IRaycastFilter filter and not Behaviour { IsActiveAndEnabled: false } && !filter.IsRaycastLocationValid(screen, camera))
                    return false;
        return true;
    }
}
