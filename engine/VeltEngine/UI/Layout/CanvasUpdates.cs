/*
 * Collects elements that need a rebuild and works them off in one run. Elements register at most
 * once per list; Advance moves the colour fades on and calls Run, which fits root canvases,
 * rebuilds layouts, then graphics, then stale batches. Graphics come after layouts, so what a
 * layout registers there is still drawn in the same run.
 */
namespace VeltEngine.UI;

/// <summary>The canvas update: rectangles of the roots, layout, graphics, then the pictures of canvases where something changed.</summary>
public static class CanvasUpdates
{
    static List<ICanvasElement> layouts = [], graphics = [];
    static List<ICanvasElement> working = [];

    public static bool IsRebuildingLayout { get; private set; }

    /// <summary>What is registered while layouts are rebuilt waits for the next update.</summary>
    public static void RegisterLayout(ICanvasElement e) => Add(layouts, e);
    public static void RegisterGraphic(ICanvasElement e) => Add(graphics, e);

    /// <summary>
    /// Only takes the element off the waiting lists; a rebuild under way has its own list and skips
    /// destroyed elements instead.
    /// </summary>
    public static void Unregister(ICanvasElement e)
    {
        layouts.Remove(e);
        graphics.Remove(e);
    }

    /// <summary>Once a frame.</summary>
    internal static void Advance()
    {
        ColorFades.Advance();
        Run();
    }

    internal static void Run()
    {
        // Handlers of sizes may switch canvases on and off.
        for (var i = 0; i < CanvasTree.Running.Count; i++)
            if (CanvasTree.Running[i] is { IsRoot: true } canvas)
                canvas.FitScreen();
        RunLayouts();
        RunGraphics();
        for (var i = 0; i < CanvasTree.Running.Count; i++)
            if (CanvasTree.Running[i] is { IsStale: true, HasOwnBatches: true } canvas)
                canvas.Batches.Rebuild(canvas);
    }

    static void RunLayouts()
    {
        // A call from within a layout rebuild returns here, as working is still in use.
        if (layouts.Count == 0 || IsRebuildingLayout)
            return;
        (working, layouts) = (layouts, working);
        // Outer rectangles first: inner ones then have the size that they were given.
        working.Sort((a, b) => DepthOf(a).CompareTo(DepthOf(b)));
        IsRebuildingLayout = true;
        try
        {
            // All elements finish one stage before any begins the next, so a later stage can rely
            // on the earlier one everywhere.
            for (var stage = CanvasStage.PreLayout; stage <= CanvasStage.PostLayout; stage++)
                Rebuild(working, stage);
        }
        finally
        {
            IsRebuildingLayout = false;
        }
        foreach (var element in working)
            if (!element.IsDestroyed())
                element.LayoutComplete();
        working.Clear();
    }

    static void RunGraphics()
    {
        if (graphics.Count == 0)
            return;
        // Works on a copy, so that graphics registered during the rebuild wait for the next run.
        var now = graphics.ToArray();
        graphics.Clear();
        for (var stage = CanvasStage.PreRender; stage <= CanvasStage.LatePreRender; stage++)
            Rebuild(now, stage);
        foreach (var element in now)
            if (!element.IsDestroyed())
                element.GraphicUpdateComplete();
    }

    static void Rebuild(IReadOnlyList<ICanvasElement> elements, CanvasStage stage)
    {
        // The try stands inside the loop: an element that throws is logged and the others are
        // still rebuilt. Destruction is checked at each stage, since an earlier rebuild may have
        // caused it.
        for (var i = 0; i < elements.Count; i++)
            try
            {
                if (!elements[i].IsDestroyed())
                    elements[i].Rebuild(stage);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
    }

    /// <summary>
    /// Counts the parents, 0 for a root. Destroyed elements also get 0, without a look at their
    /// transform.
    /// </summary>
    static int DepthOf(ICanvasElement element)
    {
        var depth = 0;
        if (!element.IsDestroyed())
            for (var at = element.Transform.Parent; at is not null; at = at.Parent)
                depth++;
        return depth;
    }

    static void Add(List<ICanvasElement> list, ICanvasElement element)
    {
        if (!list.Contains(element))
            list.Add(element);
    }
}
