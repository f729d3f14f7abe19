namespace VeltEngine.UI;

/// <summary>Canvases with a picture of their own in the order that they lie over each other.</summary>
internal static class CanvasOrder
{
    static readonly List<Canvas> ordered = [];

    /// <summary>
    /// Back to front: those of cameras by the camera's depth, then overlays; each by layer and order, equal ones as they were
    /// switched on. The list is good until the next call.
    /// </summary>
    public static List<Canvas> BackToFront()
    {
        ordered.Clear();
        foreach (var canvas in CanvasTree.Running)
        {
            if (!canvas.HasOwnBatches)
                continue;
            var at = ordered.Count;
            while (at > 0 && Compare(ordered[at - 1], canvas) > 0)
                at--;
            ordered.Insert(at, canvas);
        }
        return ordered;
    }

    static int Compare(Canvas a, Canvas b)
    {
        var (rootA, rootB) = (a.Root, b.Root);
        if (rootA.IsOverlay != rootB.IsOverlay)
            return rootA.IsOverlay ? 1 : -1;
        if (!rootA.IsOverlay && DepthOf(rootA) != DepthOf(rootB))
            return DepthOf(rootA).CompareTo(DepthOf(rootB));
        return a.SortingLayer != b.SortingLayer ? a.SortingLayer.CompareTo(b.SortingLayer) : a.SortingOrder.CompareTo(b.SortingOrder);
    }

    static float DepthOf(Canvas root) => root.WorldCamera is { } camera ? camera.Depth : float.MinValue;
}
