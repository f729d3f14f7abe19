namespace VeltEngine.UI;

/// <summary>Canvases with a picture of their own in the order that they lie over each other.</summary>
internal static class CanvasOrder
{
    static readonly List<Canvas> ordered = [];

    /// <summary>
    /// Back to front: those of cameras by the camera's depth, then overlays; each by layer and order. Equal ones lie as in the
    /// hierarchy, equal roots as they were switched on. The list is good until the next call.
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
        if (a.SortingLayer != b.SortingLayer)
            return a.SortingLayer.CompareTo(b.SortingLayer);
        if (a.SortingOrder != b.SortingOrder)
            return a.SortingOrder.CompareTo(b.SortingOrder);
        return ReferenceEquals(rootA, rootB) ? ComparePlaces(a.Transform, b.Transform) : 0;
    }

    static float DepthOf(Canvas root) => root.WorldCamera is { } camera ? camera.Depth : float.MinValue;

    /// <summary>Which of two objects below one root comes first from the top down. Parents come before their children.</summary>
    static int ComparePlaces(Transform a, Transform b)
    {
        var (depthA, depthB) = (DepthOf(a), DepthOf(b));
        var (upA, upB) = (a, b);
        for (var depth = depthA; depth > depthB; depth--)
            upA = upA.Parent!;
        for (var depth = depthB; depth > depthA; depth--)
            upB = upB.Parent!;
        if (ReferenceEquals(upA, upB))
            return depthA.CompareTo(depthB);
        while (!ReferenceEquals(upA.Parent, upB.Parent))
            (upA, upB) = (upA.Parent!, upB.Parent!);
        return upA.SiblingIndex.CompareTo(upB.SiblingIndex);
    }

    static int DepthOf(Transform at)
    {
        var depth = 0;
        for (var above = at.Parent; above is not null; above = above.Parent)
            depth++;
        return depth;
    }
}
