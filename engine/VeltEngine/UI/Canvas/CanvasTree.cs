namespace VeltEngine.UI;

/// <summary>The running canvases, and the way from an object to the one that draws it.</summary>
internal static class CanvasTree
{
    public static List<Canvas> Running { get; } = [];

    /// <summary>The nearest running canvas on or above an object.</summary>
    public static Canvas? CanvasOf(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            if (Here(at) is { IsRunning: true } canvas)
                return canvas;
        return null;
    }

    /// <summary>The next canvas upwards, also one that is switched off: that one hides what is below it.</summary>
    public static Canvas? Above(Canvas canvas)
    {
        for (var at = canvas.Transform.Parent; at is not null; at = at.Parent)
            if (Here(at) is { } above)
                return above;
        return null;
    }

    /// <summary>Something that shows has changed: its canvas puts its picture together again.</summary>
    public static void Touch(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            if (Here(at) is { } canvas)
            {
                canvas.IsStale = true;
                if (canvas.OverrideSorting)
                    return;
            }
    }

    /// <summary>Something changed for all that shows below an object, on canvases with an order of their own too.</summary>
    public static void TouchAll(Transform top)
    {
        Touch(top);
        foreach (var canvas in Running)
            if (!canvas.IsStale && canvas.Transform.IsChildOf(top))
                canvas.IsStale = true;
    }

    static Canvas? Here(Transform at) => (at as RectTransform)?.Canvas;
}
