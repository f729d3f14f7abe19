namespace VeltEngine.UI;

/// <summary>The running canvases, and the way from an object to the one that draws it.</summary>
internal static class CanvasTree
{
    static readonly List<Canvas> running = [];

    public static List<Canvas> Running => running;

    public static void Add(Canvas canvas)
    {
        running.Add(canvas);
        canvas.Rect.Canvas = canvas;
        Touch(canvas.Transform.Parent);
    }

    public static void Remove(Canvas canvas)
    {
        running.Remove(canvas);
        canvas.Rect.Canvas = null;
        Touch(canvas.Transform.Parent);
    }

    /// <summary>The nearest running canvas on or above an object. A canvas that is switched off hides what is below it.</summary>
    public static Canvas? CanvasOf(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            if (Here(at) is { } canvas)
                return canvas;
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

    static Canvas? Here(Transform at) => (at as RectTransform)?.Canvas;
}
